/*
 * Keeps the size of each row beside a tree of partial sums, so that a change, a start or a search
 * takes about as many steps as the count has binary digits.
 */
#include "app/ui/lists/RowSizes.h"

#include <algorithm>
#include <bit>

namespace Zorvan {

void RowSizes::Reset(int count, double guess) {
  _sizes.assign(count, guess);
  _sums.resize(count + 1);
  // Entry i sums the last i & -i rows up to row i - 1: entry 6 covers rows 4 and 5, so it gets
  // twice the guess.
  for (int i = 1; i <= count; ++i) _sums[i] = guess * (i & -i);
}

void RowSizes::Set(int row, double size) {
  const double change = size - _sizes[row];
  if (change == 0) return;
  _sizes[row] = size;
  // Visits just the entries whose range includes the row.
  for (int i = row + 1; i < static_cast<int>(_sums.size()); i += i & -i) _sums[i] += change;
}

double RowSizes::StartOf(int row) const {
  double sum = 0;
  for (int i = row; i > 0; i -= i & -i) sum += _sums[i];
  return sum;
}

// Halves the step on the way down the tree. With four rows of 10 and place 25, entry 4 (40) is too
// far, entry 2 (20) is taken and leaves 5, entry 3 (10) is too far: row 2.
int RowSizes::RowAt(double place) const {
  const int count = Count();
  int row = 0;
  for (int step = std::bit_floor(static_cast<unsigned>(count)); step > 0; step /= 2) {
    if (row + step > count || _sums[row + step] > place) continue;
    row += step;
    place -= _sums[row];
  }
  return std::clamp(row, 0, std::max(count - 1, 0));
}

}  // namespace Zorvan
