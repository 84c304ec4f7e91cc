/*
 * Measures how smoothly a list of 500 item boxes fills up. A ListHelper gets the cells, makeBox to
 * build a box and placeBox to put it into a row of the list. Its manager is stepped by a timer of
 * the director, so the filling goes on as frames run. The test runs frames until the helper is at
 * its end and reports the slowest of them.
 */
#include <benchmark/benchmark.h>

#include "core/game.h"

#include "app/start/registReaders.h"
#include "config/ConfigDataManager.h"
#include "core/lists/ListHelperManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/View.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ListView.h"
#include "features/items/ListHelper.h"
#include "player/items/ItemBoxWithText.h"

using namespace Orvanta;

namespace {

constexpr int kBoxes = 500;
constexpr int kColumns = 5;

void openGame() {
    FileUtils::instance().setPackagePath(SOURCE_DIR "/package");
    Director::instance().setView(View::create(View::Kind::null, "", {}));
    registReaders();
    // This timer, with interval 0 for every frame, is what steps the manager. The loop below that
    // waits for the filler's end depends on it.
    Director::instance().scheduler().schedule([](float dt) { ListHelperManager::getInstance()->update(dt); },
                                              ListHelperManager::getInstance(), 0, "ListHelperManager");
}

std::vector<CellItemDataInfo> makeCells() {
    ItemDataInfo item;
    item.ItemID = "Ore";
    item.ItemName = "Ore";
    item.Type = ItemType::Material;
    item.Rarity = 3;
    // The item goes into the table first and is then looked up by its id, so that the cells carry
    // what the table gives out and not the local variable.
    ConfigDataManager::getInstance()->addItemData(item.ItemID, item);
    CellItemDataInfo cell;
    cell.itemData = ConfigDataManager::getInstance()->getItemDataByName(item.ItemID);
    std::vector<CellItemDataInfo> cells(kBoxes, cell);
    for (int i = 0; i < kBoxes; ++i) cells[i].count = i;
    return cells;
}

// The pointer is good only as long as its scene is, which the next call replaces.
ListView* addList() {
    Scene* scene = Scene::create();
    ListView* list = ListView::create();
    list->setContentSize(Size(600, 500));
    scene->addChild(list);
    Director::instance().replaceScene(scene);
    return list;
}

Node* makeBox(const CellItemDataInfo& cell, int) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    box->setData(cell);
    return box;
}

// Expects the positions in order from 0, since a box goes into the last row and a new row is begun
// only at column 0. Position 7 has column 2: it lands in the second row, 2.5 box widths from the
// left.
void placeBox(ListView& list, Node* box, int position) {
    const Size size = box->getBoundingBox().size;
    const int column = position % kColumns;
    if (column == 0) {
        Widget* row = Widget::create();
        row->setContentSize(Size(size.width * kColumns, size.height));
        list.pushBackCustomItem(row);
    }
    box->setPosition(size.width * (static_cast<float>(column) + 0.5f), size.height / 2);
    list.getItems().back()->addChild(box);
    box->setAllGlobalZOrder(list.getGlobalZOrder());
}

// The bag of a rich player, a box a frame. What counts is the slowest frame.
void fillListOf500ItemBoxes(benchmark::State& state) {
    openGame();
    std::vector<CellItemDataInfo> cells = makeCells();
    // A window's font and pictures are loaded before it opens.
    const RefPtr<Node> loaded = makeBox(cells.back(), 0);
    // A frame is run with this box in the scene, so that first-time work is done before measuring.
    // The RefPtr keeps the box alive when its scene is replaced.
    addList()->addChild(loaded);
    Director::instance().runFrame(0);
    // Kept across the iterations, so the counter gives the worst frame of the whole run. It is in
    // seconds until the end.
    double slowest = 0;
    for (auto _ : state) {
        ListView* list = addList();
        Director::instance().runFrame(0);  // the list before it goes
        // The helper gets the address of the cells, and the callback a plain pointer to the list,
        // so both have to last until the filler is at its end.
        const RefPtr<ListHelper> filler = ListHelper::create(
            &cells, makeBox, [list](Node* box, int position) { placeBox(*list, box, position); });
        ListHelperManager::getInstance()->addHelper(filler);
        while (!filler->isEnd()) {
            const double start = uptime();
            Director::instance().runFrame(1.0f / 30);
            slowest = std::max(slowest, uptime() - start);
        }
    }
    state.counters["slowest frame in ms"] = slowest * 1000;
    Director::instance().reset();
    Director::instance().setView(nullptr);
}
BENCHMARK(fillListOf500ItemBoxes)->Unit(benchmark::kMillisecond);

}  // namespace
