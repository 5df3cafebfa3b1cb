#include "game/skills/LocalizedSkillString.h"

#include "base/records/Members.h"
#include "platform/localization/Localization.h"

const std::string& LocalizedSkillString::ToText() const {
	return Velmora::Localization::GetSelectedLanguageId() == "pt-BR" ? ptBr : enUs;
}

void LocalizedSkillString::List(Members& m) { m("ptBr", ptBr)("enUs", enUs); }
