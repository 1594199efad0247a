#include "cloth/math/scalar.h"

namespace cloth {
namespace {

// Sine for angles of one turn, exact enough to be rounded to a float once. Computed by the compiler, the table is the
// same on every machine.
constexpr float TableSine(double angle) {
  constexpr double pi = 3.14159265358979323846;
  double x = angle;
  double sign = 1;
  if (angle > 1.5 * pi) {
    x = angle - 2 * pi;
  } else if (angle > 0.5 * pi) {
    x = angle - pi;
    sign = -1;
  }
  double term = x, sum = x;
  for (int n = 2; n <= 22; n += 2) {
    term *= -x * x / (n * (n + 1));
    sum += term;
  }
  return static_cast<float>(sign * sum);
}

constexpr float Root(double value) {
  double root = value;
  for (int i = 0; i < 6; ++i) {
    root = 0.5 * (root + value / root);
  }
  return static_cast<float>(root);
}

}  // namespace

constexpr Math::Math() {
  for (int i = 0; i < SineTableSize; ++i) {
    sineTable[i] = TableSine(static_cast<float>(i) * TwoPi * 0.00024414063f);
  }
  // RootFromTable halves the exponent itself and looks up the rest by the exponent's lowest bit and seven bits of
  // mantissa.
  for (int i = 0; i < RootTableSize; ++i) {
    const bool evenPower = i & 128;
    const double value = (1.0 + (i & 127) / 128.0) * (evenPower ? 1 : 2);
    const int exponent = evenPower ? 64 : 63;
    rootTable[i] = exponent << 23 | (std::bit_cast<int32_t>(Root(value)) & 0x7FFFFF);
  }
}

constinit const Math Math::_instance;

// The letters are the usual ones: a is the matrix, v and d are the results; t, c and s are the tangent, cosine and sine
// of a rotation that makes one element zero.
bool Math::FindEigenvectors(Float3x3& a, Float3x3& v, float (&d)[3]) {
  float b[3], z[3];
  for (int k = 0; k < 3; ++k) {
    for (int j = 0; j < 3; ++j) {
      v[k][j] = k == j;
    }
    b[k] = d[k] = a[k][k];
    z[k] = 0;
  }
  for (int sweep = 0; sweep < 50; ++sweep) {
    const float sum = Abs(a[0][1]) + Abs(a[0][2]) + Abs(a[1][2]);
    if (sum == 0) {
      return true;
    }
    const float threshold = sweep < 3 ? sum * 0.2f / 9.0f : 0.0f;
    constexpr int pairs[3][2] = {{0, 1}, {0, 2}, {1, 2}};
    for (const auto [p, q] : pairs) {
      const float g = 100.0f * Abs(a[p][q]);
      if (sweep >= 4 && Abs(d[p]) + g == Abs(d[p]) && Abs(d[q]) + g == Abs(d[q])) {
        a[p][q] = 0;
      } else if (Abs(a[p][q]) > threshold) {
        float h = d[q] - d[p];
        float t;
        if (Abs(h) + g == Abs(h)) {
          t = a[p][q] / h;
        } else {
          const float theta = 0.5f * h / a[p][q];
          t = 1.0f / (Abs(theta) + std::sqrt(theta * theta + 1.0f));
          t = theta < 0 ? -t : t;
        }
        const float c = 1.0f / std::sqrt(t * t + 1.0f);
        const float s = t * c;
        const float tau = s / (c + 1.0f);
        h = t * a[p][q];
        z[p] -= h;
        z[q] += h;
        d[p] -= h;
        d[q] += h;
        a[p][q] = 0;
        for (int j = 0; j < p; ++j) TurnElements(a, s, tau, j, p, j, q);
        for (int j = p + 1; j < q; ++j) TurnElements(a, s, tau, p, j, j, q);
        for (int j = q + 1; j < 3; ++j) TurnElements(a, s, tau, p, j, q, j);
        for (int j = 0; j < 3; ++j) TurnElements(v, s, tau, j, p, j, q);
      }
    }
    for (int k = 0; k < 3; ++k) {
      b[k] += z[k];
      d[k] = b[k];
      z[k] = 0;
    }
  }
  return false;
}

void Math::TurnElements(Float3x3& a, float s, float tau, int i, int j, int k, int l) {
  const float g = a[i][j];
  const float h = a[k][l];
  a[i][j] = g - s * (h + g * tau);
  a[k][l] = h + s * (g - h * tau);
}

}  // namespace cloth
