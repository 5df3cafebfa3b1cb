#pragma once

#include "velmora/base/Owned.h"

namespace critters {

enum class MenuTabType : std::uint8_t;
class AreasManager;
class IRemoteConfig;
class IToastFactory;
class IUIStateReader;
class MenuTabViewController;
struct AreaIndex;
struct QuestData;

// Takes the player from a daily quest to the screen where it can be completed, or shows a toast if that is still
// locked.
class UINavigator : public Owned {
public:
	UINavigator(IToastFactory& toastFactory, IUIStateReader& uiStateCache, const AreasManager& areasManager,
		IRemoteConfig& remoteConfig)
		: toastFactory(toastFactory),
		  uiStateCache(uiStateCache),
		  areasManager(areasManager),
		  remoteConfig(remoteConfig) {}

	// Called by each new campaign screen with its menu bar.
	void Setup(std::weak_ptr<MenuTabViewController> menuTabViewController) {
		menuBar = std::move(menuTabViewController);
	}

	bool HasNavigation(const QuestData& quest) const;
	void Navigate(const QuestData& quest);

private:
	bool OpenOrExplain(MenuTabViewController& menu, MenuTabType tab, const AreaIndex& stageToBeat);

	IToastFactory& toastFactory;
	IUIStateReader& uiStateCache;
	const AreasManager& areasManager;
	IRemoteConfig& remoteConfig;
	std::weak_ptr<MenuTabViewController> menuBar;
};

} // namespace critters
