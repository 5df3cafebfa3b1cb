#pragma once

#include "velmora/base/collections/OrderedSet.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"

namespace critters {

class DebugRow;
struct DebugOption;
class IDebugContainer;

// The panel with which developers inspect and change the running game. F1 or a small button opens and closes it. Pinned
// options stay visible while it is closed.
class DebugPanel : public Component, public IClickListener {
public:
	Ref<Object> window;
	Ref<Object> list;
	Ref<Object> pinnedList;
	Ref<Label> title; // for a category
	Ref<DebugRow> row;

	// Null if there is no panel.
	static DebugPanel* Instance();
	// Creates the panel, closed at first.
	static DebugPanel& Initialize();

	void Add(std::shared_ptr<IDebugContainer> container) { containers.push_back(std::move(container)); }
	// Opens the panel and reads all values again.
	void Show();
	void Hide();
	// The id has the form "Container/Option".
	void Pin(const std::string& id, bool pinned);

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;
	void OnButtonClicked(Button& button) override;

private:
	void ToggleWindow();
	void Refresh();
	void AddRow(const Ref<Object>& parent, const std::string& id, const DebugOption& option);

	std::vector<std::shared_ptr<IDebugContainer>> containers;
	OrderedSet<std::string> pinned;
};

} // namespace critters
