#include "game/preferences/PlayerPrefsWrapper.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/device/Preferences.h"

namespace critters {

std::string PlayerPrefsWrapper::Key(std::string_view key) const { return (prefix_ + "_").append(key); }

void PlayerPrefsWrapper::Changed() {
	Preferences::Current().TrySave();
	if (propertyChanged) propertyChanged();
}

std::string PlayerPrefsWrapper::GetString(std::string_view key, std::string_view fallback) const {
	return Preferences::Current().GetText(Key(key), fallback);
}

void PlayerPrefsWrapper::SetString(std::string_view key, std::string_view value) {
	Preferences::Current().SetText(Key(key), value);
	Changed();
}

std::int32_t PlayerPrefsWrapper::GetInt(std::string_view key, std::int32_t fallback) const {
	return Preferences::Current().GetInteger(Key(key), fallback);
}

void PlayerPrefsWrapper::SetInt(std::string_view key, std::int32_t value) {
	Preferences::Current().SetInteger(Key(key), value);
	Changed();
}

float PlayerPrefsWrapper::GetFloat(std::string_view key, float fallback) const {
	return Preferences::Current().GetFloat(Key(key), fallback);
}

void PlayerPrefsWrapper::SetFloat(std::string_view key, float value) {
	Preferences::Current().SetFloat(Key(key), value);
	Changed();
}

bool PlayerPrefsWrapper::GetBool(std::string_view key, bool fallback) const { return GetInt(key, fallback) > 0; }

void PlayerPrefsWrapper::SetBool(std::string_view key, bool value) { SetInt(key, value); }

std::int64_t PlayerPrefsWrapper::GetLong(std::string_view key, std::int64_t fallback) const {
	const std::string text = GetString(key);
	return text.empty() ? fallback : Parse<std::int64_t>(text);
}

void PlayerPrefsWrapper::SetLong(std::string_view key, std::int64_t value) { SetString(key, ToText(value)); }

DateTime PlayerPrefsWrapper::GetDate(std::string_view key, DateTime fallback) const {
	const std::string text = GetString(key);
	return text.empty() ? fallback : Parse<DateTime>(text).As(DateTimeKind::Unspecified);
}

void PlayerPrefsWrapper::SetDate(std::string_view key, DateTime date) {
	SetString(key, date.ToText(DateForm::Preferences));
}

TimeSpan PlayerPrefsWrapper::GetTimeSpanSince(std::string_view key, DateTime date) const {
	return date - GetDate(key, date);
}

bool PlayerPrefsWrapper::HasKey(std::string_view key) const { return Preferences::Current().Has(Key(key)); }

void PlayerPrefsWrapper::RemoveKey(std::string_view key) {
	if (!HasKey(key)) return;
	Preferences::Current().Delete(Key(key));
	Changed();
}

void PlayerPrefsWrapper::IncrementIntValue(std::string_view key, std::int32_t value) {
	SetInt(key, GetInt(key) + value);
}

void PlayerPrefsWrapper::IncrementFloatValue(std::string_view key, float value) {
	SetFloat(key, GetFloat(key) + value);
}

void PlayerPrefsWrapper::ToggleBool(std::string_view key, bool fallback) { SetBool(key, !GetBool(key, fallback)); }

} // namespace critters
