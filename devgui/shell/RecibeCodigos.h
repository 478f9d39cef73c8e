#pragma once

/// A list in which somebody adds rows. What a scanner reads begins the next one, whatever has the keyboard in its
/// window: its letters come when the list is ready for them.
class RecibeCodigos
{
public:
    virtual ~RecibeCodigos() = default;
    /// Takes what stands half written, and opens the cell for the code, now or when events are at rest.
    virtual void PreparaCodigo() = 0;
    /// Whether that has been possible, and the keyboard is there.
    virtual bool EsperaCodigo() const = 0;
};
