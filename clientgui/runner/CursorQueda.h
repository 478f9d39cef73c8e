#pragma once

#include <QPointer>
#include <QString>
#include <QWidget>

/// Keeps the place of whoever types in a text while something else writes it anew: before the same letters, or at the
/// end if he was there. Qt takes the cursor to the end of a line, and to the beginning of a text box.
class CursorQueda
{
public:
    /// Nothing is done for what is no line or box of text, nor for one that has not got its window's keyboard.
    explicit CursorQueda(QWidget* campo);
    ~CursorQueda();

    /// Where the keyboard is in its window, also while another one is in front.
    static bool TieneTeclado(const QWidget* campo);

private:
    int Lugar(int antes, const QString& texto) const;

    QPointer<QWidget> m_campo;
    QString m_texto;
    int m_desde = 0, m_hasta = 0; ///< of what is selected
    int m_arriba = 0;
};
