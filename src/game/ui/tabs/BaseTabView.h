#pragma once

#include "game/ui/tabs/TabButton.h"
#include "game/ui/widgets/Copies.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// A tab bar with one button for each value of the enumeration T. Each button's object is named after its value.
template<class T>
class BaseTabView : public Component {
public:
	Ref<Object> tabParent;
	Ref<TabButton> tabButtonTemplate; // inactive, and outside tabParent, as is the divider
	Ref<Object> dividerTemplate;

	IEventBinder<T>& onTabSelect() { return tabSelect; }
	IEventBinder<T>& onDisabledTabSelect() { return disabledTabSelect; }
	const OrderedMap<T, Ref<TabButton>>& buttonMap() const { return buttons; }
	// Null when the bar has no such tab.
	Ref<TabButton> FindButton(T tab) const { return buttons.ValueOr(tab, nullptr); }

	void AddTab(T tab, std::shared_ptr<IAsyncSpriteProvider> icon, const std::string& tabKey) {
		if (dividerTemplate && !buttons.empty()) AddCopy(*dividerTemplate, *tabParent);
		TabButton& button = AddCopy(*tabButtonTemplate, *tabParent);
		button.object().SetName(NameOf(tab));
		button.SetData(std::move(icon), tabKey);
		button.clicked().Bind(
			this, [this, tab] { (FindButton(tab)->disabled() ? disabledTabSelect : tabSelect).Set(tab); });
		buttons[tab] = &button;
	}

	virtual void SelectTab(T selected) {
		for (const auto& [tab, button] : buttons) button->SetSelected(tab == selected);
	}

	void SwitchTabNotifications(T tab, bool hasNotification) {
		if (const auto button = FindButton(tab)) button->HasNotifications(hasNotification);
	}

	void List(Members& m) override {
		m("tabParent", tabParent)("tabButtonTemplate", tabButtonTemplate).Optional("dividerTemplate", dividerTemplate);
	}

private:
	OrderedMap<T, Ref<TabButton>> buttons;
	BindableEvent<T> tabSelect{true};
	BindableEvent<T> disabledTabSelect{true};
};

} // namespace critters
