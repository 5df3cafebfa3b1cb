#pragma once

#include "game/critters/screens/information/TraitIcon.h"
#include "velmora/engine/picture/Image.h"

namespace critters {

class NewCharacterHandler;

// Icons for a critter's gender, role and traits. The template "CritterSymbols" shows them on a dark background.
class CritterSymbols final : public Component {
public:
	void Show(const NewCharacterHandler& critter);

	void List(Members& m) override;

private:
	Ref<Image> genderIcon;
	Sprite maleGenderIcon;
	Sprite femaleGenderIcon;
	std::vector<RoleIcon> roleIcons;
	Ref<TraitIconRow> traitIcons;
};

} // namespace critters
