#pragma once

/// Shows the busy cursor while it lives.
class ZCWaitCursor
{
public:
    ZCWaitCursor();
    ~ZCWaitCursor();
    ZCWaitCursor(const ZCWaitCursor&) = delete;
    ZCWaitCursor& operator=(const ZCWaitCursor&) = delete;
};
