#pragma once

#include <QStatusBar>

/// The line below a formula that says what is wrong in it. It grows for a long sentence.
class BarraVerificacion : public QStatusBar
{
public:
    explicit BarraVerificacion(QWidget* parent = nullptr);

protected:
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;

private:
    void AjustaAlto();
};
