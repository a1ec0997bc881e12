#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSaveVersionInfo.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"
#include "tests/core/SaveFolder.h"
#include "tests/vectors/Vector.h"

namespace
{
/// The game's own record writes the vector's file, and reads its fields back from it. False for another record's
/// vector.
template<class Saved>
bool WriteRecord(Vector& vector)
{
    if (vector.Text("className") != Saved::TypeName)
        return false;
    const SaveFolder device;
    AppSettings::Current().saveIvSeed = vector.Text("ivSeed");
    AppSettings::Current().saveKeySeed = vector.Text("keySeed");
    Saved::Forget();
    ReadJson(vector.Text("json"), Saved::Instance());
    Saved::Save();

    const std::filesystem::path file = *std::filesystem::directory_iterator(VyxFilePath::GetLocalSaveDataDir());
    vector.Expect("fileName", file.filename().string());
    vector.Expect("contentHex", FileUtil::Read(file));
    Saved::Load();
    if (WriteJson(Saved::Instance()) != vector.Text("json"))
        throw Vector::Mismatch("the record does not read what it wrote");
    Saved::Forget();
    return true;
}

void SaveWrite(Vector& vector)
{
    if (!WriteRecord<LocalSaveDeviceInfo>(vector) && !WriteRecord<LocalSaveVersionInfo>(vector))
        throw Vector::Mismatch("no record that is tried here is named " + vector.Text("className"));
}

void SaveRead(Vector& vector)
{
    vector.Expect("json",
                  CryptoUtil::AESDecrypt(vector.Text("contentHex"), vector.Text("ivSeed"), vector.Text("keySeed")));
}

const Vector::Kinds UNNAMED = {{"saveWrite", SaveWrite}, {"saveRead", SaveRead}};
} // namespace
