#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class Object;
class Template;
struct AssetKey;
template<class T>
class AssetHandle;
} // namespace velmora

namespace critters {

class CharacterBattleStats;
class StatusConditionManager;

// The looping effects that show a fighter's temporary stats, for example flames or stars. An effect is loaded when it
// is first needed; afterwards it is only activated and deactivated.
class StatVFXHandler final : public Owned, public IDisposable {
public:
	StatVFXHandler(Ref<Object> vfxParent, const StatusConditionManager& statusConditionManager)
		: vfxParent(vfxParent), statusConditionManager(statusConditionManager) {}

	void OnCharacterStatUpdated(CharacterStat stat, bool reset);
	void AddStatVFX(CharacterStat stat);
	void HideStatVFX(CharacterStat stat);
	// Hides the effects of stats that ended without an update, for example by cleansing.
	void HideEnded(const CharacterBattleStats& stats);

	void Dispose() override;

private:
	struct Effect {
		CharacterStat stat;
		std::shared_ptr<AssetHandle<Template>> handle;
		Ref<Object> instance = {};
		bool isWanted = true;

		void Show(bool show);
	};

	Effect* Find(CharacterStat stat);
	Task<> LoadStatVFXAsync(CharacterStat stat, AssetKey address);

	Ref<Object> vfxParent;
	const StatusConditionManager& statusConditionManager;
	std::vector<Effect> effects;
};

} // namespace critters
