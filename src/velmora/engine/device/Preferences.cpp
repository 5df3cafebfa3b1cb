#include "velmora/engine/device/Preferences.h"

#include "velmora/base/Exception.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

namespace {

constexpr double SecondsUntilSaved = 1;

} // namespace

Preferences::Preferences(std::string path) : path(std::move(path)) {
	const auto save = [this] { TrySave(); };
	disposables.Add(AppLifecycle::Current().paused().Bind(this, [save](bool) { save(); }));
	disposables.Add(AppLifecycle::Current().quit().Bind(this, save));
}

Preferences::~Preferences() { disposables.Dispose(); }

std::shared_ptr<Preferences> Preferences::MakeDefault() {
	return Make<Preferences>(Files::Join(Folders::Current().device, "preferences.json"));
}

bool Preferences::Has(std::string_view key) { return values().Find(key) != nullptr; }

std::string Preferences::GetText(std::string_view key, std::string_view fallback) {
	const Value* value = values().Find(key);
	const auto* text = value ? std::get_if<std::string>(value) : nullptr;
	return text ? *text : std::string(fallback);
}

std::int32_t Preferences::GetInteger(std::string_view key, std::int32_t fallback) {
	const Value* value = values().Find(key);
	const auto* number = value ? std::get_if<std::int32_t>(value) : nullptr;
	return number ? *number : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) {
	const Value* value = values().Find(key);
	const auto* number = value ? std::get_if<float>(value) : nullptr;
	return number ? *number : fallback;
}

void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::SetInteger(std::string_view key, std::int32_t value) { Set(key, value); }

void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }

void Preferences::Delete(std::string_view key) {
	if (values().Remove(key)) Changed();
}

void Preferences::DeleteAll() {
	values().Clear();
	Changed();
}

void Preferences::Save() {
	if (!isChanged) return;
	if (isLocked) throw FileException(path + " could not be read and is left alone");
	JsonValue json = JsonValue::Object();
	for (const auto& entry : values_) {
		std::visit([&](const auto& value) { json.Members().push_back({entry.key, value}); }, entry.value);
	}
	Files::WriteAllText(path, json.Write(JsonStyle::Indented));
	isChanged = false;
}

bool Preferences::TrySave() {
	try {
		Save();
		isFailing = false;
	} catch (const FileException& error) {
		if (!std::exchange(isFailing, true)) Log::Warning("Preferences cannot be saved: " + error.message());
	}
	return !isFailing;
}

OrderedMap<std::string, Preferences::Value>& Preferences::values() {
	if (!isRead) {
		isRead = true;
		Read();
	}
	return values_;
}

void Preferences::Read() {
	try {
		if (!Files::Exists(path)) return;
		for (const JsonMember& member : JsonValue::Parse(Files::ReadAllText(path)).members()) {
			const JsonValue& value = member.value;
			if (value.IsWhole()) {
				values_.Set(member.name, static_cast<std::int32_t>(value.AsInteger()));
			} else if (value.IsNumber()) {
				values_.Set(member.name, static_cast<float>(value.AsNumber()));
			} else {
				values_.Set(member.name, value.AsText());
			}
		}
	} catch (const FileException& error) {
		isLocked = true;
		Log::Error("Preferences cannot be opened: " + error.message());
	} catch (const std::exception& error) {
		Log::Error("Preferences cannot be read and start anew: " + std::string(error.what()));
		Log::Guard("keeping broken preferences", [this] { Files::Copy(path, path + ".broken", true); });
	}
}

void Preferences::Set(std::string_view key, Value value) {
	values().Set(key, std::move(value));
	Changed();
}

void Preferences::Changed() {
	isChanged = true;
	// No further frames will run, so a deferred save would never happen.
	if (AppLifecycle::Current().isPaused() || AppLifecycle::Current().isQuitting()) {
		TrySave();
		return;
	}
	if (std::exchange(isSaveDue, true)) return;
	MainThread::PostAfter(SecondsUntilSaved, [weak = WeakFrom(this)] {
		const auto self = weak.lock();
		if (!self) return;
		self->isSaveDue = false;
		self->TrySave();
	});
}

} // namespace velmora
