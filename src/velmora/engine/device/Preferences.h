#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

namespace velmora {

// A persistent key-value store for small values, separate from the save. Changes are written by Save, when the app
// pauses or quits, and otherwise after a short delay. A value of another type counts as missing. Main thread only.
class Preferences : public Owned, public ProcessWide<Preferences> {
public:
	explicit Preferences(std::string path);
	~Preferences() override;
	// Kept in the device's folder.
	static std::shared_ptr<Preferences> MakeDefault();

	bool Has(std::string_view key);
	std::string GetText(std::string_view key, std::string_view fallback = {});
	std::int32_t GetInteger(std::string_view key, std::int32_t fallback = 0);
	float GetFloat(std::string_view key, float fallback = 0);

	void SetText(std::string_view key, std::string_view value);
	void SetInteger(std::string_view key, std::int32_t value);
	void SetFloat(std::string_view key, float value);

	void Delete(std::string_view key);
	void DeleteAll();

	// Writes the file if anything has changed. Throws FileException on failure.
	void Save();
	// Save without exceptions: a failure is logged, once until a write succeeds again. The values stay in memory and
	// are written with the next change.
	bool TrySave();

private:
	using Value = std::variant<std::string, std::int32_t, float>;

	OrderedMap<std::string, Value>& values();
	void Read();
	void Set(std::string_view key, Value value);
	void Changed();

	std::string path;
	OrderedMap<std::string, Value> values_;
	Disposables disposables;
	bool isRead = false;
	bool isLocked = false; // the file could not be opened, so it must not be overwritten
	bool isFailing = false;
	bool isChanged = false;
	bool isSaveDue = false;
};

} // namespace velmora
