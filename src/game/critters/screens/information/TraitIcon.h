#pragma once

#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// Entries of the icon tables in templates: they map a trait or a role to the object that shows it.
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

// Show the matching icons and hide the others. The Neutral icon is shown for an empty mask.
void ShowTraits(const std::vector<TraitIcon>& icons, Traits traits);
void ShowRole(const std::vector<RoleIcon>& icons, CharacterRole role);

// A row with the icons of all traits, for the template "TraitIconRow".
class TraitIconRow final : public Component {
public:
	void Show(Traits traits) { ShowTraits(traitIcons, traits); }

	void List(Members& m) override { m("traitIcons", traitIcons); }

private:
	std::vector<TraitIcon> traitIcons;
};

} // namespace critters
