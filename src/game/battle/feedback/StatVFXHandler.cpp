/*
 * Loads the looping effect of a stat when it is first needed, then shows and hides that instance
 * instead of creating it again. An entry joins effects before its asset has loaded, so calls made
 * meanwhile find it and only change isWanted, which the load applies at its end.
 */
#include "game/battle/feedback/StatVFXHandler.h"

#include "game/battle/feedback/StatusConditionManager.h"
#include "game/critters/CharacterBattleStats.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Templates.h"

namespace critters {

void StatVFXHandler::Effect::Show(bool show) {
	isWanted = show;
	// During loading there is no instance yet, and only the wish is recorded.
	if (instance) instance->SetActive(show);
}

StatVFXHandler::Effect* StatVFXHandler::Find(CharacterStat stat) {
	const auto found = std::ranges::find(effects, stat, &Effect::stat);
	return found == effects.end() ? nullptr : &*found;
}

void StatVFXHandler::OnCharacterStatUpdated(CharacterStat stat, bool reset) {
	if (reset)
		HideStatVFX(stat);
	else
		AddStatVFX(stat);
}

void StatVFXHandler::AddStatVFX(CharacterStat stat) {
	if (Effect* effect = Find(stat)) return effect->Show(true);
	const StatVisualData* data = statusConditionManager.GetStatVisualData(stat);
	if (data && data->hasOnGoingVFX()) LoadStatVFXAsync(stat, data->onGoingVFXPrefab).Forget();
}

void StatVFXHandler::HideStatVFX(CharacterStat stat) {
	if (Effect* effect = Find(stat)) effect->Show(false);
}

void StatVFXHandler::HideEnded(const CharacterBattleStats& stats) {
	for (Effect& effect : effects) {
		if (effect.isWanted && stats.GetCharacterBattleStat(effect.stat) <= 0) effect.Show(false);
	}
}

Task<> StatVFXHandler::LoadStatVFXAsync(CharacterStat stat, AssetKey address) {
	const auto handle = AssetHandle<Template>::Load(std::move(address));
	// Added before the wait, so that a second AddStatVFX finds the entry and starts no second
	// load.
	effects.push_back({stat, handle});
	try {
		// Other calls can change effects during this wait and move its entries, so the entry is
		// looked up afterwards.
		co_await handle->UntilIsLoaded();
		// If the entry is gone, the effect was removed while it loaded.
		Effect* effect = Find(stat);
		if (!effect || !vfxParent || !handle->asset()) co_return;
		effect->instance = &handle->asset()->Instantiate(vfxParent.get());
		// A stat that ended during loading gets its instance hidden.
		effect->Show(effect->isWanted);
	} catch (const std::exception& error) {
		Log::Error(Format("Failed to load VFX for stat {0}: {1}", NameOf(stat), error.what()));
		handle->Dispose();
		// Without the entry, a later AddStatVFX can try the load again.
		std::erase_if(effects, [stat](const Effect& effect) { return effect.stat == stat; });
	}
}

void StatVFXHandler::Dispose() {
	// The list is emptied first, so a load that resumes later finds no entry and creates nothing.
	for (const Effect& effect : std::exchange(effects, {})) {
		if (effect.instance) effect.instance->Destroy();
		effect.handle->Dispose();
	}
}

} // namespace critters
