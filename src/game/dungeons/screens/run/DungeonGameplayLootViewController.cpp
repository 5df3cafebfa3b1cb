#include "game/dungeons/screens/run/DungeonGameplayLootViewController.h"

#include "game/critters/CharacterInstance.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/rewards/Reward.h"
#include "game/rules/RewardSource.h"
#include "game/rules/UIButtonStyle.h"
#include "game/ui/cells/LootCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

Task<> DungeonGameplayLootViewController::OnLoadComplete(CancellationToken) {
	using Self = DungeonGameplayLootViewController;
	disposables.Add(view->onLeavePressed().Bind(this, &Self::ShowLeaveOption));
	disposables.Add(
		popupFactory.popupStack()->onEscapeWithoutPopup().Bind(this, [this] { view->leaveButton->OnSubmit(); }));
	disposables.Add(gameplayReader.onGameplayResetBinder().Bind(this, &Self::OnRestart));
	disposables.Add(gameplayReader.onVictoryBinder().Bind(this, &Self::OnVictory));
	disposables.Add(gameplayReader.onDefeatBinder().Bind(this, &Self::OnDefeat));
	disposables.Add(uiState.dungeonLeaveEnabled().BindAndInvoke(this, &Self::CanLeaveDungeonStateChanged));
	co_return;
}

void DungeonGameplayLootViewController::OnDispose() {
	if (const auto question = optionsPopup.lock()) question->Dismiss();
}

void DungeonGameplayLootViewController::OnRestart() {
	itemAmounts.clear();
	waveIndex = 0;
	isDecided = false;
	view->Reset();
}

void DungeonGameplayLootViewController::OnVictory(BattleType battle) {
	if (battle == BattleType::None) return;
	if (battle == BattleType::Boss) isDecided = true;
	AddRewards(*dungeonCache.waveRewards().at(waveIndex++));
}

void DungeonGameplayLootViewController::OnDefeat(BattleType battle) {
	if (battle != BattleType::None) isDecided = true;
}

void DungeonGameplayLootViewController::AddRewards(const RewardPack& pack) {
	for (const auto& reward : pack.list()) {
		if (reward->rewardType == RewardType::Item) {
			const ItemType item = reward->ParseAsItemType();
			view->SetItem(item, LootCellData(item, itemAmounts[item] += reward->rewardAmount, iconCacheProvider()));
		} else if (reward->rewardType == RewardType::Equipment) {
			const std::shared_ptr<CharacterEquipmentInstance> piece = reward->ToEquipmentInstance(
				RewardSource::Dungeon);
			view->AddEquipment(Own(MakeEquipmentHandler(piece, equipmentInfoManager, iconCacheProvider())));
		}
	}
}

void DungeonGameplayLootViewController::CanLeaveDungeonStateChanged(bool canLeave) {
	view->leaveButton->SetInteractable(canLeave);
	view->leaveButton->SetButtonStyle(canLeave ? UIButtonStyle::Sell : UIButtonStyle::Disabled);
}

void DungeonGameplayLootViewController::ShowLeaveOption() {
	if (!isRunning()) return;
	const OptionButton stay{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Neutral};
	const OptionButton leave{.title = Localizer::Localize("end_battle_title"),
		.buttonStyle = UIButtonStyle::Sell,
		.validation = [self = SharedFrom(this)] { return self->isRunning(); },
		.onAccept = WhileAlive(this, [this] { dungeonService.LeaveDungeon(); }),
		.closePopupOnValidationFail = true};
	optionsPopup = popupFactory.CreateOptionsPopup({.title = Localizer::Localize("end_battle_title"),
													   .text = Localizer::Localize("dungeon_leave_warning_text"),
													   .optionButtons = {stay, leave},
													   .currenciesToDisplay = PopupCurrencies::DungeonCurrencies},
		PopupShowBehavior::CloseAll);
}

} // namespace critters
