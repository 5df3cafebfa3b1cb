#pragma once

#include "base/Owned.h"
#include "engine/scene/Ref.h"
#include "engine/tasks/Task.h"
#include "game/critters/CharacterStat.h"

class CharacterBattleStats;
class Object;
class StatusConditionManager;
class Template;
struct AssetKey;
template<class T>
class AssetHandle;

// The effects that one fighter wears for its statuses: flames, stars, a bubble. Each is loaded when it is first needed,
// and from then on only switched on and off.
class StatVFXHandler final : public Owned, public IDisposable {
public:
	StatVFXHandler(Ref<Object> vfxParent, const StatusConditionManager& statusConditionManager)
		: vfxParent(vfxParent), statusConditionManager(statusConditionManager) {}

	void OnCharacterStatUpdated(CharacterStat stat, bool reset);
	void AddStatVFX(CharacterStat stat);
	void HideStatVFX(CharacterStat stat);
	// For statuses that ended without an update of their own: cleansed, used up, or reset.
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
