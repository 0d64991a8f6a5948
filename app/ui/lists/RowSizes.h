#pragma once

#include <vector>

namespace Zorvan {

// Where each row of a long list begins, when most sizes are only guessed. Changing one size and
// finding a row take a few steps, whatever the list's length.
class RowSizes {
 public:
  void Reset(int count, double guess);
  int Count() const { return static_cast<int>(_sizes.size()); }
  double Of(int row) const { return _sizes[row]; }
  void Set(int row, double size);
  // The sum of all rows before it.
  double StartOf(int row) const;
  double Total() const { return StartOf(Count()); }
  // The row that covers the place; the nearest one beyond the ends.
  int RowAt(double place) const;

 private:
  std::vector<double> _sizes;
  std::vector<double> _sums;  // a binary indexed tree
};

}  // namespace Zorvan
