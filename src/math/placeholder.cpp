namespace Quarn {}
