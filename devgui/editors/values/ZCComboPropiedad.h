#pragma once

#include "basegui/editors/ZCComboLista.h"
#include "core/values/ZCEnumList.h"

#include <functional>

/// The choices of a property, in a cell. Keys only move the choice, which counts when the cell is left; one from the
/// open list counts at once. What is not among the choices is shown, and stays until another is chosen.
class ZCComboPropiedad : public ZCComboLista
{
    Q_OBJECT
public:
    using Igual = std::function<bool(const QVariant&)>;

    explicit ZCComboPropiedad(QWidget* parent = nullptr);

    /// Of the choices that `igual` names the stored one, the last is current. `texto` is shown when there is none.
    void SetItems(const ZCEnumList&, const Igual& igual, const QString& texto);
    /// The stored value alone; `llena` brings all choices when the list is opened or a letter typed.
    void SetItemsLuego(const QVariant& valor, const QString& texto, std::function<void()> llena);
    /// A new name may be typed.
    void SetSePuedeEscribir();

    void showPopup() override;

signals:
    void elegido();

protected:
    void keyPressEvent(QKeyEvent*) override;

private:
    void Llena();

    std::function<void()> m_llena;
    bool m_tecla = false;
};
