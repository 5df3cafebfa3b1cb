#pragma once

#include "base/records/Record.h"

namespace Velmora {

// Settings of one module, shipped with the game as JSON. Each class T derives from this one, goes on with its List and
// has a constant text TypeName: the address of its file. A file for phones, "TypeName_Android", wins over the common
// one.
class ModuleData {
public:
	std::string moduleDataRootPath;

	virtual ~ModuleData() = default;
	virtual void List(Members& m) { m("m_moduleDataRootPath", moduleDataRootPath); }

	// Absent when the game ships none.
	template<class T>
	static std::optional<T> Load() {
		const std::string text = ReadFor(T::TypeName);
		return text.empty() ? std::nullopt : std::optional(FromJson<T>(text));
	}

private:
	static std::string ReadFor(const std::string& typeName);
};

} // namespace Velmora
