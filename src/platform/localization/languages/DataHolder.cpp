/*
 * Metadata counts as present only with at least one language and a non-blank version.
 */
#include "platform/localization/languages/DataHolder.h"

#include "base/text/Text.h"

namespace velmora::LocalizationInternal {

bool DataHolder::HasMetaData() const { return !metaDataLanguageInfos.empty() && !IsBlank(metaDataVersion); }

} // namespace velmora::LocalizationInternal
