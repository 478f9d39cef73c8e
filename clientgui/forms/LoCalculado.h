#pragma once

#include <QByteArray>
#include <QList>
#include <QMap>
#include <QPointer>
#include <QWidget>

class ZCRegistro;

/// What handlers make of that which people type in a record, such as a total. When a colleague changes the price, it is
/// nobody's own value, and has to be calculated once more.
class LoCalculado
{
public:
    void Olvida();
    /// Somebody has written in the record. `antes`: its bytes before that.
    void Teclea(const QByteArray& antes, const ZCRegistro&);
    /// The handlers of an editor have run for it.
    void Anota(const QByteArray& antes, const ZCRegistro&, QWidget* editor);
    /// They have run once more: what was written after them, by hand or by others, stays.
    void AnotaOtraVez(const QByteArray& antes, ZCRegistro&, QWidget* editor);
    /// What only they have written goes back to what was read.
    void Aparta(ZCRegistro&) const;
    /// In the order in which their handlers have run.
    const QList<QPointer<QWidget>>& GetEditores() const { return m_editores; }

private:
    struct Escrito
    {
        const QWidget* editor = nullptr; ///< whose handlers were the last to write there
        bool sobreLoTecleado = false;
    };
    Escrito GetAntes(int i, const QByteArray& antes, const ZCRegistro&) const;

    QList<QPointer<QWidget>> m_editores;
    QMap<int, Escrito> m_campos;
};
