#pragma once

/// Holds the moving background of the gacha in focus.
class GachaBgComponent final : public Component
{
public:
    /// Ends when the new one stands and the old one is gone, or a later call has taken over. When no background can be
    /// loaded, the old one stays.
    Task<> SetGachaBg(int gachaId);

private:
    int _currentGachaId = 0;
    int _request = 0;
};
