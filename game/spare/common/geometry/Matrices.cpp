/*
 * Computes matrix products, determinants and population statistics on plain lists of rows, and
 * prints the working of some of them. Multiply turns the second matrix into columns, so that each
 * cell is a sum over two lists. Determinant uses a direct formula for two or three columns and
 * elimination otherwise. Both CovarianceMatrix functions split their input into two lists for
 * CovariancesOf, which fills the four cells with Covariance.
 */
#include "game/spare/common/geometry/Matrices.h"

#include <cstdio>
#include <numeric>

#include "engine/core/text/Format.h"
#include "game/common/Lists.h"

namespace tallivar {
namespace {

void Show(std::string_view pattern, const auto&... arguments) { std::puts(Format(pattern, arguments...).c_str()); }

// The diagonal holds the variances, as the covariance of a list with itself is its variance.
// Unlike Variance, this way prints nothing.
FloatMatrix CovariancesOf(std::span<const float> xs, std::span<const float> ys) {
    return {{Covariance(xs, xs), Covariance(xs, ys)}, {Covariance(ys, xs), Covariance(ys, ys)}};
}

}  // namespace

std::vector<float> GetColumn(const FloatMatrix& matrix, int columnIndex) {
    std::vector<float> column;
    Show("");
    for (const std::vector<float>& row : matrix) Show("{0}", column.emplace_back(row.at(columnIndex)));
    return column;
}

std::string GetLog(const FloatMatrix& matrix) {
    std::string text;
    for (const std::vector<float>& row : matrix) text += "[" + ToStringJoin(row, ",") + "]\n";
    return text;
}

FloatMatrix Multiply(const FloatMatrix& a, const FloatMatrix& b) {
    Show("新矩阵大小:{0}x{1}", GetColumnCount(b), GetRowCount(a));  // size of the new matrix
    const FloatMatrix columns = TransposedMatrix(b);
    FloatMatrix product;
    std::vector<std::string> workedRows;
    for (const std::vector<float>& row : a) {
        product.emplace_back();
        std::vector<std::string> workedCells;
        for (const std::vector<float>& column : columns) {
            float& sum = product.back().emplace_back(0);
            std::vector<std::string> terms;
            for (size_t i = 0; i < column.size(); ++i) {
                // The checked access comes first, so the unchecked row[i] below is within range.
                // Extra columns of `a` are ignored.
                sum += row.at(i) * column[i];
                terms.push_back(Format("({0} * {1})", row[i], column[i]));
            }
            workedCells.push_back(ToStringJoin(terms, " + "));
        }
        workedRows.push_back(ToStringJoin(workedCells, " _______ "));
    }
    Show("{0}\n{1}\n{2}", GetLog(a), GetLog(b), ToStringJoin(workedRows, "\n"));
    return product;
}

FloatMatrix UpperTriangular(FloatMatrix matrix) {
    for (size_t pivot = 0; pivot + 1 < matrix.size(); ++pivot) {
        for (size_t row = pivot + 1; row < matrix.size(); ++row) {
            // The factor must be computed before the loop, which turns matrix[row][pivot] into
            // zero. For {{2,1},{4,5}} it is -4 / 2 = -2, and the second row becomes {0,3}.
            const float factor = -matrix[row].at(pivot) / matrix[pivot].at(pivot);
            for (size_t column = 0; column < matrix[row].size(); ++column) matrix[row][column] += factor * matrix[pivot][column];
        }
    }
    return matrix;
}

// Adding a multiple of one row to another keeps the determinant, so the diagonal's product is
// enough: 2 * 3 = 6 for the example in UpperTriangular. An empty matrix gives 1.
float UpperTriangularDeterminant(const FloatMatrix& matrix) {
    const FloatMatrix triangle = UpperTriangular(matrix);
    float product = 1;
    for (size_t i = 0; i < triangle.size(); ++i) product *= triangle[i].at(i);
    return product;
}

float Determinant(const FloatMatrix& matrix) {
    const auto row = [&](int index) { return Vec3(matrix[index][0], matrix[index][1], matrix[index][2]); };
    switch (GetColumnCount(matrix)) {
        case 2: return matrix[0][0] * matrix[1][1] - matrix[0][1] * matrix[1][0];
        // glm takes these rows as columns, but a transposed matrix has the same determinant.
        case 3: return glm::determinant(glm::mat3(row(0), row(1), row(2)));
        default: return UpperTriangularDeterminant(matrix);
    }
}

float Summation(std::span<const float> numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0.f); }

// The unsigned start value makes the additions unsigned, so they wrap where signed ones would be
// undefined.
int Summation(std::span<const int> numbers) { return static_cast<int>(std::accumulate(numbers.begin(), numbers.end(), 0u)); }

float Average(std::span<const float> numbers) { return Summation(numbers) / static_cast<float>(numbers.size()); }

float Variance(std::span<const float> numbers) {
    const float mean = Average(numbers);
    Show("平均数:{0}", mean);  // mean
    float sum = 0;
    for (const float number : numbers) {
        const double square = std::pow(static_cast<double>(mean - number), 2);
        Show("{0}: {1}", number, square);
        sum += static_cast<float>(square);
    }
    const float variance = sum / static_cast<float>(numbers.size());
    Show("总和: {0}\n方差: {1}", sum, variance);  // sum, variance
    return variance;
}

float StandardDeviation(std::span<const float> numbers) { return std::sqrt(Variance(numbers)); }

float Covariance(std::span<const float> xs, std::span<const float> ys) {
    // Both lists are cut before averaging, so that the averages cover the same pairs as the sum.
    // {1,3} and {2,4,9} use two pairs, with averages 2 and 3, and give (1 + 1) / 2 = 1.
    const size_t count = std::min(xs.size(), ys.size());
    return Covariance(xs, ys, Average(xs.first(count)), Average(ys.first(count)));
}

float Covariance(std::span<const float> xs, std::span<const float> ys, float xAverage, float yAverage) {
    const size_t count = std::min(xs.size(), ys.size());
    float sum = 0;
    for (size_t i = 0; i < count; ++i) sum += (xAverage - xs[i]) * (yAverage - ys[i]);
    return sum / static_cast<float>(count);
}

float Covariance(std::span<const Vec2> points) { return CovarianceMatrix(points)[0][1]; }

FloatMatrix CovarianceMatrix(std::span<const Vec2> points) {
    std::vector<float> xs, ys;
    for (const Vec2& point : points) {
        xs.push_back(point.x);
        ys.push_back(point.y);
    }
    return CovariancesOf(xs, ys);
}

FloatMatrix CovarianceMatrix(const FloatMatrix& matrix) {
    const std::vector<float> xs = GetColumn(matrix, 0), ys = GetColumn(matrix, 1);
    return CovariancesOf(xs, ys);
}

}  // namespace tallivar
