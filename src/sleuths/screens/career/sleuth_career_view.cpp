#include "sleuths/screens/career/sleuth_career_view.h"

#include "sleuths/screens/career/sleuth_career_stats.h"
#include "sleuths/screens/career/sleuth_case_history.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/common_texts.h"

using namespace StoreUI;
using namespace SleuthUI;

void SleuthCareerView::createCareerView(double x, double y, double width, double height,
                                        const Ref<SleuthInstance>& sleuth, const Callback& onLayerClick) {
    constexpr double CLOSE = 20;
    put(*this, dimLayer(width, height, 0.3), x, y)->on("click", onLayerClick);
    const double across = std::round(0.9 * width), down = std::round(0.9 * height),
                 column = std::round(across / 4);
    auto window = putInMiddle(*this, plate(across, down, 4), {x, y, width, height});
    window->addChild(make<SleuthCareerStats>(sleuth, column, down, false));
    put(*window, make<SleuthCaseHistory>(sleuth, across - column - 1, down, down, false), column + 1, 0);
    put(*window, signButton("X", CLOSE, {this, &Display::removeChildren}, TextIDs::getText(TextIDs::Close)),
        across - CLOSE - 2, 2);
}
