#include "game/config/GameData.h"

#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/AffinitySystemManager.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentResourcesManager.h"
#include "game/skills/SkillStatManager.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterGameData(Scope& scope, const std::shared_ptr<RemoteConfig>& remoteConfig) {
	scope.Instance(remoteConfig).AlsoAs<IRemoteConfig>();
	scope.Instance(std::shared_ptr<const FeatureFlags>(remoteConfig, &remoteConfig->featureFlags()));

	const std::shared_ptr<DataRepositoryAsset>& data = remoteConfig->data();
	const auto add = [&](auto& repository) {
		scope.Instance(std::shared_ptr<std::remove_reference_t<decltype(repository)>>(data, &repository));
	};
	add(data->audioConfig);
	add(data->equipmentDictionary);
	add(data->areaRepository);
	add(data->difficultyRepository);
	add(data->skillStatRepository);
	add(data->dungeonsRepository);
	add(data->characterItemRepository);
	add(data->affinityRepository);
	add(data->featureUnlockRepository);
	add(data->characterRepository);
	add(data->badgeRepository);
	add(data->enemyRepository);
	add(data->characterSkills);
	add(data->economyRepository);
	add(data->storeRepository);
	add(data->questsRepository);
	add(data->critterSkillSlotSystemRepository);

	scope.Instance(std::make_shared<Economy>(data->economyRepository));
	scope.Instance(std::make_shared<AreasManager>(data->areaRepository));
	scope.Instance(std::make_shared<DifficultyManager>(data->difficultyRepository));
	scope.Instance(std::make_shared<EquipmentResourcesManager>(data->equipmentDictionary));
	scope.Instance(std::make_shared<AffinitySystemManager>(*remoteConfig, data->affinityRepository))
		.AlsoAs<IAffinityProvider>();
	scope.Instance(std::make_shared<SkillStatManager>(data->skillStatRepository)).AlsoAs<ISkillStatProvider>();
}

} // namespace critters
