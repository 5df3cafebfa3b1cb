#include "game/debug/DebugRow.h"

#include "game/debug/DebugOption.h"
#include "velmora/base/text/Format.h"

namespace critters {

void DebugRow::List(Members& m) {
	m("pin", pin)("nameLabel", nameLabel)("action", action)("actionLabel", actionLabel);
	m("text", text)("onOff", onOff)("choice", choice);
}

void DebugRow::Present(const DebugOption& option) {
	const TypeKind kind = option.descriptor ? option.descriptor->kind : TypeKind::Custom;
	const bool isText = option.descriptor && kind != TypeKind::Bool && kind != TypeKind::Enum;
	action->object().SetActive(!option.descriptor);
	text->object().SetActive(isText);
	onOff->object().SetActive(kind == TypeKind::Bool);
	choice->object().SetActive(kind == TypeKind::Enum);
	nameLabel->object().SetActive(option.descriptor);
	nameLabel->SetText(option.name);
	actionLabel->SetText(option.name);

	if (!option.descriptor) return action->AddListener(option.run);
	if (kind == TypeKind::Enum) return PresentChoice(option);
	if (kind == TypeKind::Bool) {
		onOff->SetOnSilently(option.read() == ToText(true));
		onOff->changed().Bind([write = option.write](bool on) { write(ToText(on)); });
		return;
	}
	text->SetText(option.read());
	text->changed().Bind([write = option.write](const std::string& value) { write(value); });
}

void DebugRow::PresentChoice(const DebugOption& option) {
	std::vector<std::string> names;
	int chosen = 0;
	for (const EnumInfo::Value& value : option.descriptor->names().values()) {
		if (value.name == option.read()) chosen = static_cast<int>(names.size());
		names.emplace_back(value.name);
	}
	choice->SetOptions(names);
	choice->ChooseSilently(chosen);
	choice->changed().Bind(
		[names, write = option.write](int position) { write(names.at(static_cast<std::size_t>(position))); });
}

} // namespace critters
