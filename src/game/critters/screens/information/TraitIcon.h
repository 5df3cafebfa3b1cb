#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"

// The entries of a template's icon tables: the object that stands for a trait or a role.
struct TraitIcon {
	Traits trait{};
	Ref<Object> icon;

	void List(Members& m) { m("trait", trait)("icon", icon); }
};

struct RoleIcon {
	CharacterRole role{};
	Ref<Object> icon;

	void List(Members& m) { m("role", role)("icon", icon); }
};

// Show the icons that apply and hide the others. The neutral icon stands for having no trait.
void ShowTraits(const std::vector<TraitIcon>& icons, Traits traits);
void ShowRole(const std::vector<RoleIcon>& icons, CharacterRole role);

// The icons of all traits side by side, as the template "TraitIconRow" has them.
class TraitIconRow final : public Component {
public:
	void Show(Traits traits) { ShowTraits(traitIcons, traits); }

	void List(Members& m) override { m("traitIcons", traitIcons); }

private:
	std::vector<TraitIcon> traitIcons;
};
