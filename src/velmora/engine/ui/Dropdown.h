#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Toggle.h"

namespace velmora {

// Shows one of several options. A press opens the list: copies of the item, each with a label, in the item's place. The
// list lies above everything and within the screen, and a press elsewhere closes it.
class Dropdown : public Control {
public:
	const std::vector<std::string>& options() const { return options_; }
	// Keeps the chosen position, as far as there are options.
	void SetOptions(std::vector<std::string> options);
	int value() const { return value_; }
	// Raises changed(), unless that option is chosen already.
	void Choose(int position);
	void ChooseSilently(int position);
	IEventBinder<int>& changed() { return changed_; }

	// A press. The list is open by then, its items present.
	IEventBinder<>& pressed() { return pressed_; }
	void Open();
	void Close();
	bool isOpen() const { return static_cast<bool>(veil); }
	// One for each option, while the list is open.
	const std::vector<Ref<Toggle>>& items() const { return items_; }

	void OnPointerClick(const Pointer& pointer) override;
	void OnCreated() override;
	void OnDisabled() override;
	void List(Members& m) override;

private:
	void AddItem(int position);
	void KeepListOnScreen();

	std::vector<std::string> options_;
	int value_ = 0;
	Ref<Label> caption;
	Ref<Object> list;
	Vector2 listPosition; // where the template has it
	Ref<Toggle> item;
	std::vector<Ref<Toggle>> items_;
	Ref<Object> veil;
	BindableEvent<int> changed_{true};
	BindableEvent<> pressed_;
};

} // namespace velmora
