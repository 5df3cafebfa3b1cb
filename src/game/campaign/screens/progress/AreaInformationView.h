#pragma once

#include "engine/scene/Component.h"

class EquipmentCard;
class Label;

// The plate that names a stage and its difficulty, with the kind of equipment that is found there.
class AreaInformationView final : public Component {
public:
	Ref<Label> areaNameText;
	Ref<Label> difficultyNameText;
	Ref<EquipmentCard> equipmentCard; // a dungeon's plate has none

	void UpdateArea(const std::string& areaNameKey, std::int32_t levelIndex);
	void UpdateDifficulty(const std::string& difficultyNameKey, bool show);

	void List(Members& m) override;
};
