/*
 * Declares the leaf of the folder tree, which is also the base of the folder. An entry refers to
 * its object by kind and identifier, not by pointer, so a rename has to be passed on through
 * SetIdentificador. EsCarpeta tells the two classes apart before a static cast.
 */
#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCObjeto.h"

#include <QColor>

class ZCProyectoCarpeta;

/// An entry of a box's folder tree: it names one object of the box.
class ZCProyectoItem : public ZCObjeto
{
    Q_OBJECT
public:
    ZCProyectoItem() = default;
    ZCProyectoItem(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id);
    ZCProyectoItem(const ZCProyectoItem&);
    using ZCObjeto::operator=;
    ZCProyectoItem& operator=(const ZCProyectoItem&);

    virtual bool EsCarpeta() const { return false; }
    bool EresDescendienteDe(const ZCProyectoCarpeta*) const;
    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    ZCProyectoCarpeta* GetPadre() const { return m_padre; }
    EMITipoMapObjeto GetTipo() const { return m_kind; }
    const ZCIdentificadorPrimario& GetIdentificador() const { return m_id; }
    void SetIdentificador(const ZCIdentificadorPrimario& id) { m_id = id; }
    QColor GetColor() const { return m_color; }
    void SetColor(const QColor& color) { m_color = color; }

private:
    // The folder sets `m_padre` when it takes a child in; there is no public setter.
    friend class ZCProyectoCarpeta;

    // Not owned: the parent owns the child. Null at the root.
    ZCProyectoCarpeta* m_padre = nullptr;
    EMITipoMapObjeto m_kind = moNinguno;
    ZCIdentificadorPrimario m_id;
    QColor m_color = QColor(0, 0, 0);
};
