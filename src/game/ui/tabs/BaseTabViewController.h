#pragma once

#include "game/icons/AtlasSprite.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/tabs/BaseTabView.h"
#include "velmora/base/Exception.h"

namespace critters {

// The description of one tab.
template<class T>
struct TabButtonData {
	T tabType{};
	std::string tabKey = {}; // localization key of the label; empty for none
	std::optional<AtlasSprite> tabIcon = {};
};

// Creates the buttons of a tab bar and keeps the selected tab. A derived class defines what selecting a tab does, and
// selects the first one. An override of OnLoadComplete first awaits the one here, which creates the buttons.
template<class TView, class TTab>
class BaseTabViewController : public ViewController<TView> {
public:
	const std::vector<TTab>& tabs() const { return tabs_; }
	// Starts with the enumeration's zero value. Selecting the same tab again raises no event.
	IBindableEvent<TTab>& selectedTab() { return selected; }

	virtual void SelectTab(TTab tab) {
		if (this->view) this->view->SelectTab(tab);
		selected.Set(tab);
	}
	virtual void SelectDisabledTab(TTab) {}

	// Throw ArgumentException for a tab without a button.
	Ref<TabButton> GetTabButton(TTab tab) const { return this->view->buttonMap().At(tab); }
	void EnableTab(TTab tab) { GetTabButton(tab)->Enable(); }
	void DisableTab(TTab tab) { GetTabButton(tab)->Disable(); }

protected:
	// Throws ArgumentException for duplicate tabs.
	BaseTabViewController(const std::vector<TabButtonData<TTab>>& tabData, ViewControllerContext& context)
		: ViewController<TView>(context) {
		for (const auto& data : tabData) {
			if (std::ranges::count(tabs_, data.tabType))
				throw ArgumentException(NameOf(data.tabType) + " is listed twice");
			tabs_.push_back(data.tabType);
			const auto icon = data.tabIcon ? this->Own(Make<SpriteAddressableHandler>(*data.tabIcon)) : nullptr;
			looks.push_back({data.tabKey, icon});
		}
	}

	Task<> OnLoadComplete(CancellationToken cancellation) override {
		for (const TabLook& look : looks) {
			if (look.icon) co_await look.icon->UntilIsLoaded(cancellation);
		}
		cancellation.ThrowIfCancelled();
		this->disposables.Add(this->view->onTabSelect().Bind(this, &BaseTabViewController::SelectTab));
		this->disposables.Add(this->view->onDisabledTabSelect().Bind(this, &BaseTabViewController::SelectDisabledTab));
		for (std::size_t i = 0; i < tabs_.size(); ++i) this->view->AddTab(tabs_[i], looks[i].icon, looks[i].key);
	}

private:
	struct TabLook {
		std::string key;
		std::shared_ptr<SpriteAddressableHandler> icon;
	};

	std::vector<TTab> tabs_;
	std::vector<TabLook> looks; // parallel to tabs_
	BindableEvent<TTab> selected;
};

} // namespace critters
