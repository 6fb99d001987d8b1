#pragma once

// Matrices of any size, and simple statistics:
//   shape          GetRowCount, GetColumnCount, TransposedMatrix, GetColumn*, GetLog
//   arithmetic     Multiply*, UpperTriangular, UpperTriangularDeterminant, Determinant, InversionNumber
//   statistics     Summation, Average, Variance*, StandardDeviation*, Covariance, CovarianceMatrix (* of a matrix)
// Functions with a star print their intermediate results to the standard output. Division by zero isn't handled.

#include <span>
#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace tallivar {

// A matrix as a list of rows, which must have equal lengths.
template <class T>
using MatrixOf = std::vector<std::vector<T>>;
using FloatMatrix = MatrixOf<float>;

template <class T>
int GetRowCount(const MatrixOf<T>& matrix) {
    return static_cast<int>(matrix.size());
}
template <class T>
int GetColumnCount(const MatrixOf<T>& matrix) {
    return matrix.empty() ? 0 : static_cast<int>(matrix.front().size());
}
template <class T>
MatrixOf<T> TransposedMatrix(const MatrixOf<T>& matrix) {
    MatrixOf<T> columns(GetColumnCount(matrix));
    for (const std::vector<T>& row : matrix) {
        for (size_t column = 0; column < columns.size(); ++column) columns[column].push_back(row.at(column));
    }
    return columns;
}
std::vector<float> GetColumn(const FloatMatrix& matrix, int columnIndex);
// Returns a line "[1,2]" for each row.
std::string GetLog(const FloatMatrix& matrix);

// Multiplies two matrices. Throws std::out_of_range if `a` has fewer columns than `b` has rows.
FloatMatrix Multiply(const FloatMatrix& a, const FloatMatrix& b);
// Converts a matrix to an upper triangular one. Rows are never swapped, so a zero on the diagonal makes the result invalid. Determinant
// uses this for four rows and more.
FloatMatrix UpperTriangular(FloatMatrix matrix);
float UpperTriangularDeterminant(const FloatMatrix& matrix);
float Determinant(const FloatMatrix& matrix);
// Counts the pairs of numbers, neighbours or not, of which the earlier one is greater.
template <class T>
int InversionNumber(const std::vector<T>& numbers) {
    int pairs = 0;
    for (size_t first = 0; first < numbers.size(); ++first) {
        for (size_t second = first + 1; second < numbers.size(); ++second) pairs += numbers[first] > numbers[second];
    }
    return pairs;
}

float Summation(std::span<const float> numbers);
// Returns the sum, which wraps on overflow.
int Summation(std::span<const int> numbers);
float Average(std::span<const float> numbers);
// Statistics of a whole population, not of a sample. If two lists have different lengths, the rest of the longer one is ignored
float Variance(std::span<const float> numbers);
float StandardDeviation(std::span<const float> numbers);
float Covariance(std::span<const float> xs, std::span<const float> ys);
// Returns the covariance for averages that are already known.
float Covariance(std::span<const float> xs, std::span<const float> ys, float xAverage, float yAverage);
float Covariance(std::span<const Vec2> points);
FloatMatrix CovarianceMatrix(std::span<const Vec2> points);
// Returns the covariance matrix of a matrix's first two columns.
FloatMatrix CovarianceMatrix(const FloatMatrix& matrix);

}  // namespace tallivar
