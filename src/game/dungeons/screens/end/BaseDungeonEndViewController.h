#pragma once

#include "game/analytics/Analytics.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/screens/list/DungeonPartySelectionController.h"
#include "game/roster/IPartyProvider.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The base of the victory and defeat popups' controllers. It reports the run to analytics, shows the party's
// experience, and offers the same dungeon again when the popup closes.
template<class TView>
class BaseDungeonEndViewController : public AnimatedPopupViewController<TView> {
protected:
	explicit BaseDungeonEndViewController(ViewControllerContext& context)
		: AnimatedPopupViewController<TView>(context) {}

	PopupCurrencies::Set currenciesToPresent() const override { return PopupCurrencies::NoCurrencies; }

	Task<> OnClose(CancellationToken cancellation) override {
		if (reopensPartySelection) partySelection->ShowDungeon(selectedDungeon());
		return AnimatedPopupViewController<TView>::OnClose(std::move(cancellation));
	}

	void ReportCompletion() {
		this->analytics.SendEvent(Format("dungeon_{0}_completed", dungeonCache.totalDungeonsPlayed()), true);
	}

	// The critters have received the experience already. It is split evenly between them.
	void PresentParty(std::int64_t totalXp) {
		const IPartyProvider::Party party = dungeonService.GetParty();
		const std::int64_t members = std::ssize(party) - std::ranges::count(party, nullptr);
		for (std::size_t slot = 0; slot < party.size(); ++slot) {
			const std::shared_ptr<NewCharacterHandler>& critter = party[slot];
			if (!critter) continue;
			const std::int64_t earned = totalXp / members;
			this->view->characterCardViews[slot]->Setup(critter, earned, critter->level(), critter->xp() < earned,
				Share(critter->xp(), critter->maxXp().value()));
		}
	}

	const std::shared_ptr<DungeonConfig>& selectedDungeon() const {
		return dungeonsRepository.dungeonConfigMap.At(dungeonCache.selectedDungeonId());
	}

	IDungeonReader& dungeonCache = this->Inject();
	const DungeonsRepository& dungeonsRepository = this->Inject();
	DungeonService& dungeonService = this->Inject();
	// Not owned by this popup, since it starts to work when this one closes.
	const std::shared_ptr<DungeonPartySelectionController> partySelection =
		this->resolver.template Create<DungeonPartySelectionController>();
	bool reopensPartySelection = true;
};

} // namespace critters
