#pragma once

struct LocalSaveUtil
{
    /// Deletes what the device remembers of the player's game. The player's name, the transfer account, the storage
    /// filter, and who the device and the player are, stay.
    static void ResetUserLocalSave();

    /// Deletes every record from the device, for another player. In memory the device id and the versions stay, because
    /// requests read them; save what is to be kept.
    static void TruncateDataBase();
};
