#pragma once

#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Dropdown.h"
#include "velmora/engine/ui/TextInput.h"

namespace critters {

struct DebugOption;

// Shows one option of the debug panel with a widget that matches its type.
class DebugRow : public Component {
public:
	Ref<Toggle> pin;
	Ref<Label> nameLabel; // for values
	Ref<Button> action;
	Ref<Label> actionLabel;
	Ref<TextInput> text;
	Ref<Toggle> onOff;
	Ref<Dropdown> choice;

	void Present(const DebugOption& option);

	void List(Members& m) override;

private:
	void PresentChoice(const DebugOption& option);
};

} // namespace critters
