#pragma once

#include "base/collections/OrderedSet.h"
#include "engine/scene/Object.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

class DebugRow;
struct DebugOption;
class IDebugContainer;

// Lets developers look into the running game and change it. F1 or a small button opens and closes the list of all
// options; pinned ones stay on the screen while it is closed. Destroying its object ends it, pinned options and all.
class DebugPanel : public Component, public IClickListener {
public:
	Ref<Object> window;
	Ref<Object> list;
	Ref<Object> pinnedList;
	Ref<Label> title; // of a category
	Ref<DebugRow> row;

	// Null when there is none.
	static DebugPanel* Instance();
	// Closed at first.
	static DebugPanel& Initialize();

	void Add(std::shared_ptr<IDebugContainer> container) { containers.push_back(std::move(container)); }
	// Reads all values anew.
	void Show();
	void Hide();
	// An id is "Container/Option".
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
