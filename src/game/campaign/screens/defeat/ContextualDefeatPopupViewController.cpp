#include "game/campaign/screens/defeat/ContextualDefeatPopupViewController.h"

#include "game/campaign/screens/defeat/ImprovementOpportunities.h"
#include "game/icons/AtlasSprite.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

Task<> ContextualDefeatPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onOkay().Bind(this, &ContextualDefeatPopupViewController::Close));
	EvaluateImprovementOpportunities();
	view->Present();
	co_return;
}

void ContextualDefeatPopupViewController::EvaluateImprovementOpportunities() {
	const auto found = ImprovementOpportunities::Find(rosterCache, walletCache, equipmentsCache, economy);
	const auto train = [this](const ImprovementTarget& target) {
		return [this, target] { guidance->OpenTrainMenuFromCharacter(target).Forget(); };
	};
	const auto equip = [this](const ImprovementTarget& target, bool upgrade) {
		return [this, target, upgrade] { guidance->OpenEquipmentMenu(target, upgrade).Forget(); };
	};

	if (found.party)
		AddOption("party_opportunity_text", "icon_render_critterdex", [this] { guidance->OpenPartyMenu().Forget(); });
	if (found.evolution) AddOption("evolution_opportunity_text", "hd-star", train(*found.evolution));
	if (found.levelUp) AddOption("level_opportunity_text", "icon_consumables_xp_legendary", train(*found.levelUp));
	if (found.equipment) AddOption("equipment_opportunity_text", "sword@2x", equip(*found.equipment, false));
	if (found.equipmentImprovement)
		AddOption("equipment_upgrade_opportunity_text", "icon_render_hammer", equip(*found.equipmentImprovement, true));
	AddOption("afk_opportunity_text", "icon-render-stopwatch", [this] { popupFactory.CreateAfkDetails(); });
}

void ContextualDefeatPopupViewController::AddOption(
	const std::string& descriptionKey, const std::string& spriteName, std::function<void()> onSelected) {
	const auto icon = iconCacheProvider().GetIcon(AtlasSprite(Atlases::Items, spriteName));
	view->AddOption(descriptionKey, icon, WhileAlive(this, [this, onSelected = std::move(onSelected)] {
		if (std::exchange(hasChosen, true)) return;
		Close();
		onSelected();
	}));
}

} // namespace critters
