/*
 * Chooses between a text's two stored translations by the selected language and returns a
 * reference into the object, even if that translation is empty.
 */
#include "game/skills/LocalizedSkillString.h"

#include "velmora/base/records/Members.h"
#include "velmora/platform/localization/Localization.h"

namespace critters {

const std::string& LocalizedSkillString::ToText() const {
	return Localization::GetSelectedLanguageId() == "pt-BR" ? ptBr : enUs;
}

void LocalizedSkillString::List(Members& m) { m("ptBr", ptBr)("enUs", enUs); }

} // namespace critters
