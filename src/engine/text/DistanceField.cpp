/*
 * Turns a glyph's coverage into signed distances to its edge. SignedDistances seeds two grids of
 * squared distances, one to the inside and one to the outside, runs DistanceTransform over both,
 * and subtracts their square roots. The transform handles the columns first and then feeds their
 * results to the rows as costs, which together gives the distance in the plane.
 */
#include "engine/text/DistanceField.h"

#include "engine/text/FontFace.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// Stands for "no edge known yet". It is finite, so that subtracting two such costs in Crossing
// gives 0 and not NaN.
constexpr float kFar = 1e7f;

/// The exact squared-distance transform, one row or column at a time: the lower envelope of a parabola per pixel.
class DistanceTransform {
public:
    // The buffers are reused for every line, so longestLine must cover both the width and the
    // height of the grid.
    explicit DistanceTransform(int longestLine) : costs(longestLine), apexes(longestLine), starts(longestLine + 1) {}

    void Run(std::vector<float>& grid, int width, int height) {
        for (int x = 0; x < width; ++x)
            RunLine(grid.data() + x, width, height);
        for (int y = 0; y < height; ++y)
            RunLine(grid.data() + y * width, 1, width);
    }

private:
    float Crossing(int left, int right) const {
        // Finds where the right parabola drops below the left one. Costs of 0 at pixel 0 and 9 at
        // pixel 3 give (9 + 9) / 6 = 3, where both stand at 9.
        const auto rise = costs[right] - costs[left] + static_cast<float>(right * right - left * left);
        return rise / static_cast<float>(2 * (right - left));
    }

    void RunLine(float* line, int stride, int length) {
        for (int i = 0; i < length; ++i)
            costs[i] = line[i * stride];
        int last = 0;
        apexes[0] = 0;
        starts[0] = -kFar;
        for (int i = 1; i < length; ++i) {
            // A parabola that is overtaken at or before its own start is nowhere the lowest, so it
            // is dropped.
            while (last > 0 && Crossing(apexes[last], i) <= starts[last])
                --last;
            starts[last + 1] = Crossing(apexes[last], i);
            apexes[++last] = i;
        }
        int current = 0;
        for (int i = 0; i < length; ++i) {
            while (current < last && starts[current + 1] < static_cast<float>(i))
                ++current;
            const int apex = apexes[current];
            line[i * stride] = costs[apex] + static_cast<float>((i - apex) * (i - apex));
        }
    }

    std::vector<float> costs;
    std::vector<int> apexes;
    std::vector<float> starts;
};

} // namespace

std::vector<float> SignedDistances(const GlyphBitmap& glyph, int padding, int width, int height) {
    std::vector<float> toInside(width * height, kFar);
    std::vector<float> toOutside(width * height, 0.0f);
    for (int y = 0; y < glyph.height; ++y) {
        for (int x = 0; x < glyph.width; ++x) {
            const int coverage = glyph.coverage[y * glyph.width + x];
            if (coverage == 0) continue;
            // A partly covered pixel says how far the edge is from its centre.
            const float depth = static_cast<float>(coverage) / 255.0f - 0.5f;
            const int index = (y + padding) * width + x + padding;
            // A coverage of 51 gives a depth of 0.2 - 0.5 = -0.3: the centre lies outside, 0.09
            // squared pixels from the inside.
            toInside[index] = depth < 0 ? depth * depth : 0.0f;
            toOutside[index] = depth > 0 ? depth * depth : 0.0f;
            // A full pixel says nothing of how far away the edge is, so the transform must find
            // that from its neighbours.
            if (coverage == 255) toOutside[index] = kFar;
        }
    }
    DistanceTransform transform(std::max(width, height));
    transform.Run(toInside, width, height);
    transform.Run(toOutside, width, height);
    for (std::size_t i = 0; i < toInside.size(); ++i)
        toInside[i] = std::sqrt(toOutside[i]) - std::sqrt(toInside[i]);
    return toInside;
}

} // namespace engine
