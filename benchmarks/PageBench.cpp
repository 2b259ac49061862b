#include "platform/content/Assets.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/drawing/UiBatch.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "support/Bench.h"
#include "support/TestHost.h"

using namespace Platform;

namespace {

// 50 rows of 5 cells, each a nine-sliced ground with an icon, a bar and a figure: 1000 widgets, all on the screen.
constexpr const char* PageText = R"({
  "components": { "Canvas": {}, "UiColumn": { "Spread": true, "Stretch": true } },
  "children": [ { "repeat": 50, "components": { "UiRow": { "Spread": true, "Stretch": true, "Spacing": 4 } },
    "children": [ { "repeat": 5, "components": { "Picture": { "Sprite": "pictures/kit/well" }, "UiRow": { "Spacing": 4 } },
      "children": [
        { "components": { "UiRect": { "Size": 40 }, "Picture": { "Sprite": "pictures/icons/cash" } } },
        { "components": { "UiRect": { "Size": [40, 24] }, "Picture": { "Sprite": "pictures/kit/pill" } } },
        { "components": { "Label": { "Size": 32, "Bold": true, "Text": "47730" } } } ] } ] } ] })";

void LayOutAndBatch(benchmark::State& state, bool changesEverything)
{
    TestHost host;
    host->Assets().OpenBundleNow("Core");
    const SceneObject& page = host.Make(PageText);
    const std::vector<Label*> labels = page.AllBelow<Label>();
    const std::vector<Picture*> pictures = page.AllBelow<Picture>();
    host.Step();
    UiSystem::Get().Batch();

    int count = 10000;
    for (auto _ : state) {
        if (changesEverything) {
            for (Label* label : labels)
                label->SetText(std::to_string(count = 10000 + (count + 7) % 90000));
            for (Picture* picture : pictures)
                picture->SetFillAmount(1 - static_cast<float>(count % 100) / 1000);
        }
        UiSystem::Get().LayOut();
        state.counters["calls"] = static_cast<double>(UiSystem::Get().Batch().Calls().size());
    }
}

BENCHMARK_CAPTURE(LayOutAndBatch, Still, false);
BENCHMARK_CAPTURE(LayOutAndBatch, Changing, true);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {
        {"Page of 1000 widgets, nothing changed", measured.Milliseconds("LayOutAndBatch/Still"), "ms", 1},
        {"Page of 1000 widgets, everything changed", measured.Milliseconds("LayOutAndBatch/Changing"), "ms", 4},
        {"Page of 1000 widgets, draw calls", measured.Counter("LayOutAndBatch/Changing", "calls"), "", 30},
    };
}
