#include "game/debug/DebugRow.h"

#include "base/Format.h"
#include "game/debug/DebugOption.h"

void DebugRow::List(Members& m) {
	m("pin", pin)("nameLabel", nameLabel)("action", action)("actionLabel", actionLabel);
	m("text", text)("onOff", onOff)("choice", choice);
}

void DebugRow::Present(const DebugOption& option) {
	const ShapeKind kind = option.shape ? option.shape->kind : ShapeKind::Custom;
	const bool isText = option.shape && kind != ShapeKind::Bool && kind != ShapeKind::Enum;
	action->object().SetActive(!option.shape);
	text->object().SetActive(isText);
	onOff->object().SetActive(kind == ShapeKind::Bool);
	choice->object().SetActive(kind == ShapeKind::Enum);
	nameLabel->object().SetActive(option.shape);
	nameLabel->SetText(option.name);
	actionLabel->SetText(option.name);

	if (!option.shape) return action->AddListener(option.run);
	if (kind == ShapeKind::Enum) return PresentChoice(option);
	if (kind == ShapeKind::Bool) {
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
	for (const EnumInfo::Value& value : option.shape->names().values()) {
		if (value.name == option.read()) chosen = static_cast<int>(names.size());
		names.emplace_back(value.name);
	}
	choice->SetOptions(names);
	choice->ChooseSilently(chosen);
	choice->changed().Bind(
		[names, write = option.write](int position) { write(names.at(static_cast<std::size_t>(position))); });
}
