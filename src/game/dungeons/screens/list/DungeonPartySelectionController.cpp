#include "game/dungeons/screens/list/DungeonPartySelectionController.h"

#include "game/dungeons/screens/list/IdealPartyPicker.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/party/screens/IPartySelectionPopup.h"
#include "game/rewards/RewardPack.h"
#include "game/store/screens/shortage/SmartOORPopupViewController.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr double SweepTimeout = 10; // seconds

bool IsEmpty(const DungeonPartySelectionController::PartyIds& party) {
	return std::ranges::all_of(party, &std::string::empty);
}

} // namespace

void DungeonPartySelectionController::ShowDungeon(std::shared_ptr<DungeonConfig> dungeon) {
	dungeonConfig = std::move(dungeon);
	const ItemType ticket = dungeonConfig->entryFeeType;
	const std::shared_ptr<IPopup> opened = popupFactory.CreatePartySelection(
		std::make_shared<IdealPartyPicker>(rosterReader, ProposedParty()), Localizer::Localize("battle_label"),
		ToTextIcon(ticket), ToTextColor(ticket), dungeonConfig);
	popup = opened;
	const auto selection = std::dynamic_pointer_cast<IPartySelectionPopup>(opened);
	const auto self = SharedFrom(this);
	selection->onPartySelected().Bind([self](const PartyIds& party) { self->TryStartingDungeon(party); });
	selection->onSweepLastSelected().Bind([self](const PartyIds& party) { self->TrySweepingLast(party); });
}

DungeonPartySelectionController::PartyIds DungeonPartySelectionController::ProposedParty() const {
	if (const PartyIds stored = progress()->partyIds(); !IsEmpty(stored)) return stored;
	const auto best = rosterReader.GetBestParty();
	return {best.begin(), best.end()};
}

void DungeonPartySelectionController::TryStartingDungeon(const PartyIds& party) {
	const std::int32_t level = dungeonConfig->difficulties[0].NearestLevel(progress()->selectedLevel);
	Enter(level, dungeonService.isNextRunFree(), [this, level, party] {
		MustSucceed(gameModeFactory.CreateDungeonGameplay(dungeonConfig->id, 0, level, party));
	});
}

void DungeonPartySelectionController::TrySweepingLast(const PartyIds& party) {
	if (IsEmpty(party)) return toastFactory.ShowToast("no_characters_warning", ToastLayer::Popup);
	const std::int32_t level = dungeonConfig->difficulties[0].NearestLevel(progress()->lastClearedLevel());
	Enter(level, false, [this, party] { SweepLast(party).Forget(); });
}

void DungeonPartySelectionController::Enter(std::int32_t level, bool isFree, std::function<void()> action) {
	try {
		const DungeonDifficultyData& difficulty = dungeonConfig->difficulties[0];
		if (!difficulty.IsLevelValid(level)) throw ArgumentException("The dungeon has no such level");
		const std::int32_t cost = isFree ? 0 : difficulty.levels[level].entryCost;
		WithEntryFee({dungeonConfig->entryFeeType, cost}, [this, action] {
			ClosePopup();
			action();
		});
	} catch (const std::exception& error) {
		AppLogger::Exception(std::runtime_error(Format("{0} | {1} | {2}", dungeonConfig->id, level, error.what())));
		ClosePopup();
	}
}

void DungeonPartySelectionController::WithEntryFee(DungeonEntryFee fee, std::function<void()> action) {
	if (brokerReader.Has(fee.currency, fee.cost)) return action();
	const auto offer = popupFactory.CreateSmartOORPopup(fee.currency, fee.cost);
	offer->onPurchaseComplete().Bind([self = SharedFrom(this), fee, action] { self->WithEntryFee(fee, action); });
}

Task<> DungeonPartySelectionController::SweepLast(PartyIds party) {
	const Token operation = loadOverlay.AddOperation(TimeSpan::FromSeconds(SweepTimeout));
	const ScopeExit release([&] { operation->Dispose(); });
	const std::shared_ptr<RewardPack> rewards = co_await dungeonService.SweepDungeon(dungeonConfig->id, party, {});
	if (rewards) popupFactory.CreateDungeonVictory(rewards->list());
}

void DungeonPartySelectionController::ClosePopup() {
	if (const auto open = popup.lock()) open->Close();
}

void DungeonPartySelectionController::Dispose() {
	if (const auto open = popup.lock()) open->Dispose();
}

} // namespace critters
