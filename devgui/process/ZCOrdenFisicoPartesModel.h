/*
 * Declares one model for many kinds of parts and gives the list of each kind a type name.
 * ZCOrdenFisicoDeTipo hands its template argument to the protected constructor, which picks the
 * table entry that data reads later. Each alias can thus be created with nothing but a parent.
 */
#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// A list of parts whose columns suit their kind. What each shows says the table in its source.
class ZCOrdenFisicoPartesModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    QVariant data(const QModelIndex&, int role) const override;

protected:
    ZCOrdenFisicoPartesModel(EMITipoMapObjeto kind, QObject* parent);

private:
    static const struct PartesDeUnTipo& GetPartes(EMITipoMapObjeto kind);

    // Points into the static table, which outlives the model, so nobody frees it.
    const PartesDeUnTipo& m_partes;
};

// Has no Q_OBJECT, as moc does not take class templates. The meta-object is that of the base, so a
// qobject_cast to ZCOrdenFisicoModel still works.
template<EMITipoMapObjeto kind>
class ZCOrdenFisicoDeTipo : public ZCOrdenFisicoPartesModel
{
public:
    explicit ZCOrdenFisicoDeTipo(QObject* parent = nullptr) : ZCOrdenFisicoPartesModel(kind, parent) {}
};

using ZCOrdenFisicoCamposModel = ZCOrdenFisicoDeTipo<moCampo>;
using ZCOrdenFisicoIndicesModel = ZCOrdenFisicoDeTipo<moIndice>;
using ZCOrdenFisicoPartesIndiceModel = ZCOrdenFisicoDeTipo<moParteIndice>;
using ZCOrdenFisicoVariablesModel = ZCOrdenFisicoDeTipo<moVariable>;
using ZCOrdenFisicoControlesModel = ZCOrdenFisicoDeTipo<moControl>;
using ZCOrdenFisicoSeccionInformeModel = ZCOrdenFisicoDeTipo<moSeccionInforme>;
using ZCOrdenFisicoControlInformeModel = ZCOrdenFisicoDeTipo<moControlInforme>;
using ZCOrdenFisicoComponentesBusquedaModel = ZCOrdenFisicoDeTipo<moComponenteBusqueda>;
using ZCOrdenFisicoIndicesLocalizadorModel = ZCOrdenFisicoDeTipo<moIndiceLocalizador>;
using ZCOrdenFisicoConexionEventosModel = ZCOrdenFisicoDeTipo<moEventoConnect>;
using ZCOrdenFisicoDockMarcoModel = ZCOrdenFisicoDeTipo<moDock>;
using ZCOrdenFisicoDropModel = ZCOrdenFisicoDeTipo<moDrop>;
