#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class Label;
}

namespace critters {

class EquipmentCard;

// A label with the name and difficulty of a stage, and the equipment that it drops.
class AreaInformationView final : public Component {
public:
	Ref<Label> areaNameText;
	Ref<Label> difficultyNameText;
	Ref<EquipmentCard> equipmentCard; // null for dungeons

	void UpdateArea(const std::string& areaNameKey, std::int32_t levelIndex);
	void UpdateDifficulty(const std::string& difficultyNameKey, bool show);

	void List(Members& m) override;
};

} // namespace critters
