#include "velmora/platform/components/ModuleData.h"

#include "velmora/engine/assets/Assets.h"

namespace velmora {

std::string ModuleData::ReadFor(const std::string& typeName) {
	for (const std::string& address : {typeName + "_Android", typeName}) {
		if (Catalogue::Has(address, ".json")) return Catalogue::Read(address, ".json");
	}
	return {};
}

} // namespace velmora
