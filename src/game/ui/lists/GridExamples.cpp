/*
 * Shows how a component feeds a virtual grid: OnStarted binds a tap listener and hands the
 * component to the grid, which then calls back for the containers that come into view. Both
 * examples answer by putting a text label into the container, and empty it again when it leaves.
 * The simple one derives its text from the index, while the grouped one first sorts its names into
 * lists that later callbacks read by index.
 */
#include "game/ui/lists/GridExamples.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/text/Label.h"

namespace critters {

namespace {

constexpr Vector2 CellSize{100, 120};
constexpr Vector2 Spacing{10, 10};
constexpr Vector2 MinPadding{20, 20};
constexpr float HeaderHeight = 40;
constexpr int DelayInFrames = 2;
constexpr std::array SampleNames{
	"Ada", "Bruno", "Alma", "Cleo", "Bea", "Dario", "Carl", "Enzo", "Arlo", "Dora", "Fern", "Elsa", "Gus"};

std::string ItemName(int index) { return Format("Item {0}", index); }

// Returns the container's label. It is created on first use and reused afterwards.
Label& LabelIn(Component& container, const std::string& text, float size) {
	// Emptying a container hides its label but leaves it below the container, so a recycled
	// container finds its own label again. The size therefore counts only when the label is made.
	Label* label = container.object().FindInChildren<Label>(true);
	if (!label) {
		Object& made = Object::Make("Text", &container.object());
		made.Add<Rectangle>();
		label = &made.Add<Label>();
		label->SetSize(size);
	}
	label->SetText(text);
	return *label;
}

} // namespace

void SimpleVirtualGridExample::OnStarted() {
	grid->onCellTapped().Bind(
		this, [](int index) { Log::Information(Format("Tapped cell at index {0}: {1}", index, ItemName(index))); });
	grid->Initialize(WeakFrom(this), itemCount, CellSize, Spacing, MinPadding, DelayInFrames,
		VirtualGrid::Motion::Bounce,
		[count = itemCount] { Log::Information(Format("Virtual scroll loaded with {0} items!", count)); });
}

void SimpleVirtualGridExample::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	container.SetContent(&LabelIn(container, ItemName(index), 24).object(), VirtualGrid::Motion::Fade);
}

void SimpleVirtualGridExample::List(Members& m) { m("grid", grid).Required()("itemCount", itemCount); }

void VirtualScrollWithHeadersExample::OnStarted() {
	// The map sorts the initials, and names keep their sample order within a group: Ada, Alma,
	// Arlo, then Bruno, Bea. The counts begin with 3 and 2, so global index 3 is Bruno.
	std::map<char, std::vector<std::string>> byLetter;
	for (const char* name : SampleNames) byLetter[name[0]].emplace_back(name);
	std::vector<int> counts;
	for (const auto& [letter, group] : byLetter) {
		letters.emplace_back(1, letter);
		counts.push_back(static_cast<int>(group.size()));
		// Appended in the same order as the counts, or the grid's indices would lead to the wrong
		// names.
		names.insert(names.end(), group.begin(), group.end());
	}
	grid->onCellTapped().Bind(
		this, [this](int index) { Log::Information(Format("Tapped: {0} (index {1})", names[index], index)); });
	grid->Initialize(WeakFrom(this), counts, CellSize, HeaderHeight, Spacing, MinPadding, DelayInFrames,
		VirtualGrid::Motion::Bounce);
	Log::Information(Format("Loaded {0} names in {1} groups!", names.size(), letters.size()));
}

void VirtualScrollWithHeadersExample::OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container) {
	Label& label = LabelIn(container, "<b>─── " + letters[groupIndex] + " ───</b>", 20);
	label.SetTint({0.8f, 0.8f, 0.8f});
	container.SetContent(&label.object());
}

void VirtualScrollWithHeadersExample::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	container.SetContent(&LabelIn(container, names[index], 18).object());
}

void VirtualScrollWithHeadersExample::List(Members& m) { m("grid", grid).Required(); }

} // namespace critters
