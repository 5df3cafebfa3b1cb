#pragma once

#include "velmora/base/time/DateTime.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace critters {

// Access to the engine's preferences with a prefix for all keys. Every change is written to disk immediately, unless
// the disk is full. Only for the main thread.
class PlayerPrefsWrapper {
public:
	explicit PlayerPrefsWrapper(std::string prefix = {}) : prefix_(std::move(prefix)) {}

	const std::string& prefix() const { return prefix_; }
	void SetPrefix(std::string prefix) { prefix_ = std::move(prefix); }
	// Called after every change; may be empty.
	std::function<void()> propertyChanged;

	std::string GetString(std::string_view key, std::string_view fallback = {}) const;
	void SetString(std::string_view key, std::string_view value);
	std::int32_t GetInt(std::string_view key, std::int32_t fallback = 0) const;
	void SetInt(std::string_view key, std::int32_t value);
	float GetFloat(std::string_view key, float fallback = 0) const;
	void SetFloat(std::string_view key, float value);
	bool GetBool(std::string_view key, bool fallback = false) const;
	void SetBool(std::string_view key, bool value);
	// Stored as text. Invalid text throws FormatException. Dates are stored in whole seconds without a time zone.
	std::int64_t GetLong(std::string_view key, std::int64_t fallback = 0) const;
	void SetLong(std::string_view key, std::int64_t value);
	DateTime GetDate(std::string_view key, DateTime fallback = {}) const;
	void SetDate(std::string_view key, DateTime date);
	// Zero if there is no stored date.
	TimeSpan GetTimeSpanSince(std::string_view key, DateTime date) const;

	bool HasKey(std::string_view key) const;
	void RemoveKey(std::string_view key);

	void IncrementIntValue(std::string_view key, std::int32_t value);
	void IncrementFloatValue(std::string_view key, float value);
	void ToggleBool(std::string_view key, bool fallback = false);

private:
	std::string Key(std::string_view key) const;
	void Changed();

	std::string prefix_;
};

} // namespace critters
