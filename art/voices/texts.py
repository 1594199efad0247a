"""What riders say: the cries of battles (cries.txt), their lines at home (content/master) and the story's (content/Talk),
each with the speaker and the mood in which it is spoken."""
import json
import pathlib
import re
import typing

HERE = pathlib.Path("art/voices")
VOICES = json.loads((HERE / "voices.json").read_text(encoding="utf-8"))
PLAYERS_NAME = re.compile(r"\[[A-Z]")  # nobody can know how it sounds
FACES = {"1": "glad", "2": "angry", "3": "sad", "4": "shock"}
# What the dictionary misreads. `open_jtalk -ot FILE` writes down how it read a text.
READINGS = {
    "風車": "ふうしゃ", "市場": "いちば", "市の灯": "いちの灯", "体じゅう": "からだじゅう", "鍛冶": "かじ", "水の都": "水のみやこ",
    "勝ったああ": "かったああ", "射って": "いって", "人がい": "ひとがい", "分かと": "ぶんかと", "強そう": "つよそう", "対になる": "ついになる",
    "長押し": "ながおし", "礼は": "れいわ", "一行が": "いちぎょうが", "熱っ": "あつっ", "届け物": "とどけもの", "たく物": "たくもの",
    "後ろに立て": "うしろにたて", "子守歌": "こもりうた", "無礼者": "ぶれいもの", "一矢": "ひとや", "退くぞ": "ひくぞ", "風見祭": "かざみまつり",
    "の分さ": "のぶんさ", "都では": "みやこでは", "都に伝": "みやこに伝", "また言って": "またいって", "いい音だ": "いいおとだ", "重なって": "かさなって"}
MOTIONS = {"smile": "glad", "laugh": "glad", "angry": "angry", "sad": "sad", "surprised": "shock"}


class Line(typing.NamedTuple):
    rider: str
    text: str
    mood: str = ""
    longest: float = 30  # seconds

    def is_cry(self):
        return self.longest < 2

    def spoken(self):
        """Without marks and line breaks; empty where there is nothing to say, or a name that only the player knows."""
        if PLAYERS_NAME.search(self.text):
            return ""
        text = re.sub(r"\(/?color[^)]*\)|<[^>]*>|[\s「」『』（）]", "", self.text)
        text = re.sub(r"[…―─]+", "、", text).strip("、")
        text = re.sub(r"、+(?=[。！？、])|(?<=[。！？])、+", "", text)
        for written, read in READINGS.items():
            text = text.replace(written, read)
        if self.is_cry():
            text = text.replace("、", "")  # in one breath
        return text if re.search(r"\w", text) else ""


def table(name):
    """The rows of a table of content/master, as texts by column."""
    lines = pathlib.Path(f"content/master/{name}.txt").read_text(encoding="utf-8").splitlines()
    cells = [[cell.strip().replace("\\n", "\n") for cell in line.split("|")] for line in lines if line.strip() and not line.startswith("#")]
    columns = [column.split(":")[0] for column in cells[0]]
    return [dict(zip(columns, row)) for row in cells[1:]]


def names():
    return {row["DisplayName"]: row["Id"] for row in table("master_rider_category") if row["Id"] in VOICES}


def cries():
    """By rider and occasion."""
    found, rider = {}, None
    for line in (HERE / "cries.txt").read_text(encoding="utf-8").splitlines():
        if line.startswith("["):
            rider = found.setdefault(line.strip("[]"), {})
        elif line and not line.startswith("#"):
            occasion, texts = line.split(" : ")
            rider[occasion] = [text.strip() for text in texts.split(" / ")]
    return found


def home():
    """By rider and the name of his table, which a season's talk has to itself: number and line."""
    people, seasons = names(), {row["Voice"]: row["VoiceResourcePath"] for row in table("master_rider_talk_limited_talk")}
    found = {}
    for row in table("master_rider_talk_voice"):
        rider = people.get(row["CharacterName"])
        if rider and row["VoiceId"] != "0":
            lines = found.setdefault(rider, {}).setdefault(seasons.get(row["Id"], ""), {})
            lines[int(row["VoiceId"])] = Line(rider, row["Text"], MOTIONS.get(row["Motion"], ""))
    return found


def guides():
    """Aoi's, in their order: she explains the game in its first hour."""
    texts = [row["Sentence"] for row in table("master_tutorial_explanation") if row["Sentence"]]
    return [Line("aoi", text) for text in dict.fromkeys(texts)]


def story():
    """By script: the lines, each with the name that stands above it."""
    return {path.stem: spoken_in(path.read_text(encoding="utf-8")) for path in sorted(pathlib.Path("content/Talk").rglob("*.talk"))}


def spoken_in(script):
    people = names()
    body = re.sub(r"<choice.*?</choice>", "<touch>", script.split("</header>", 1)[-1], flags=re.S)
    speaker, place, faces, lines = "", "", {}, []
    for item in re.findall(r"<[^>]*>|[^<]+", body):
        if item.startswith("<"):
            keyword, *values = [value.strip() for value in item.strip("<>").split(",")]
            if keyword == "talkHeader":
                speaker, place = values[0], str(int(values[2] or 0) - 1) if len(values) > 2 else ""
            elif keyword == "charaFace" or keyword == "charaIn" or keyword == "charaPose":
                at, face = {"charaFace": (0, 1), "charaIn": (1, 6), "charaPose": (0, 2)}[keyword]
                if len(values) > face and values[face] != "-1":
                    faces[values[at]] = values[face]
                elif keyword == "charaIn" and len(values) > at:
                    faces.pop(values[at], None)
        elif item.strip():
            lines.append((speaker, item.strip(), FACES.get(faces.get(place), "")))
    return [(speaker, Line(rider, text, mood)) for number, (speaker, text, mood) in enumerate(lines)
            if (rider := people.get(speaker) or unnamed(speaker, number, lines, people))]


def unnamed(speaker, number, lines, people):
    """Whoever is still "？？？" is the next to say a name that was not heard before."""
    if speaker != "？？？":
        return None
    known = {name for name, *_ in lines[:number]}
    return next((people[name] for name, *_ in lines[number:] if name in people and name not in known), None)
