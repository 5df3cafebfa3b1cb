#include "game/data/LocalizedSkillString.h"

#include "base/Members.h"

void LocalizedSkillString::List(Members& m) { m("ptBr", ptBr)("enUs", enUs); }
