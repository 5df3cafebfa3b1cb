#pragma once

#include "velmora/base/records/Record.h"

namespace velmora {

// Settings of a module, shipped with the game as a JSON file. Derive a class from it, extend List, and define the
// constant TypeName, which is the file's address. On phones, a file named "<TypeName>_Android" takes precedence.
class ModuleData {
public:
	std::string moduleDataRootPath;

	virtual ~ModuleData() = default;
	virtual void List(Members& m) { m("m_moduleDataRootPath", moduleDataRootPath); }

	// Empty when the game ships no such file.
	template<class T>
	static std::optional<T> Load() {
		const std::string text = ReadFor(T::TypeName);
		return text.empty() ? std::nullopt : std::optional(FromJson<T>(text));
	}

private:
	static std::string ReadFor(const std::string& typeName);
};

} // namespace velmora
