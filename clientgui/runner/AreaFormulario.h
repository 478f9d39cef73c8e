#pragma once

#include <QScrollArea>

/// Shows a form in full, or with scroll bars where there is no room for it. What gets the keyboard comes into sight.
class AreaFormulario : public QScrollArea
{
public:
    /// The form becomes this one's.
    explicit AreaFormulario(QWidget* formulario, QWidget* padre = nullptr);

    /// All of the form, also where letters and fields are larger than when it was made.
    QSize sizeHint() const override;
};
