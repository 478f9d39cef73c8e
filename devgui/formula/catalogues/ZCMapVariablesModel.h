#pragma once

#include "devgui/formula/catalogues/ListaObjetosModel.h"

enum EMITipoVariableEditor : int { tveLocales = 0, tveGlobales };

/// The variables that an object sees, by identifier: those of its main object, or the global ones.
class ZCMapVariablesModel : public ListaObjetosModel
{
    Q_OBJECT
public:
    ZCMapVariablesModel(bool conNombre, QObject* parent) : ListaObjetosModel(conNombre, parent) {}

    void SetOrigen(const ZCMapObjeto* origen, EMITipoVariableEditor);

protected:
    QList<const ZCMapObjeto*> Lee(const ZCMapObjeto* origen) const override;
    QString GetIdVisible(const ZCMapObjeto*) const override;
    QString GetRutaIcono(const ZCMapObjeto*) const override;

private:
    EMITipoVariableEditor m_cuales = tveLocales;
};
