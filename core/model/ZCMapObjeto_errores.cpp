#include "core/formula/ZCCalculador.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComboBox.h"
#include "core/kinds/Control.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ListView.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Lupa.h"
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanGrid.h"
#include "core/kinds/TuboLista.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QCoreApplication>

// Validation: everything that would not work at run time, told where a person can mend it.

namespace {

QString TraduceError(const char* texto) { return QCoreApplication::translate("ZCMapObjeto", texto); }

QString Singular(EMITipoMapObjeto kind)
{
    QString nombre;
    ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
    return nombre;
}

QString Inexistente(EMITipoMapObjeto kind, const QString& cual)
{
    return TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 inexistente: %2")).arg(Singular(kind), cual);
}

/// Whether a reference to a sub-object may stay empty.
bool PuedeFaltar(const ZCMapObjeto* o, int i)
{
    const int ultima = o->GetNumeroPropiedades() - 1;
    switch (o->GetTipo()) {
    case moFuncion:
    case moIntercomunicador: // parameters: only the last that is shown is open
        return o->GetTipoMapObjetoPropiedad(i) == moVariable && (i == ultima || !o->IsVisiblePropiedad(i + 1));
    case moCalculoInforme: return i == CalculoInforme_ReiniciarEn;
    case moSubcontrol: return i == Subcontrol_FichaExtension;
    case moTuboLista: return i == TuboLista_CampoEnlazadoATablaMaestraEnDestino;
    case moControl: return i == Control_FichaExtension;
    default: return false;
    }
}

/// Commands of the interface that act on the view itself when they name no control.
bool ComandoSobreLaVista(int comando)
{
    return (comando >= 192 && comando <= 202) || comando == 221 || (comando >= 223 && comando <= 225) ||
           (comando >= 227 && comando <= 230) || comando == 266;
}

bool ParametroPuedeFaltar(const ZCMapObjeto* instruccion, int i)
{
    return i > GetNumeroMinimoParametrosComandoInstruccion(instruccion) ||
           (i == 1 && ComandoSobreLaVista(GetComandoInstruccion(instruccion)));
}

} // namespace

bool ZCMapObjeto::IsObjetoVisible(EMITipoMapObjeto, const ZCIdentificadorRef& ref) const
{
    const ZCMapCaja* caja = GetCaja();
    QString otra;
    ZCIdentificadorPrimario id;
    ref.Partir(otra, id);
    return caja && !otra.isEmpty() && (otra == caja->GetIdentificador() || caja->HeredasDeLaCaja_Recursivo(otra));
}

void ZCMapObjeto::ControlaErrorObjetoNoVisible(int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref,
                                               ZCMapErrorInfo* info) const
{
    if (!EsObjetoAuto() && !IsObjetoVisible(kind, ref))
        info->AddErrorPropiedad(
            i, TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 %2 no heredado")).arg(Singular(kind), ref.GetTexto()));
}

void ZCMapObjeto::ControlaErrorReferencia(int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref,
                                          ZCMapErrorInfo* info) const
{
    if (ref.IsEmpty())
        return;
    if (GetEstibador()->GetObjeto(kind, ref))
        ControlaErrorObjetoNoVisible(i, kind, ref, info);
    else
        info->AddErrorPropiedad(i, Inexistente(kind, ref.ObtenerIDLegible()));
}

void ZCMapObjeto::GetErroresFormulas(int i, const QList<ZCFormula>& formulas, bool numeradas,
                                     ZCMapErrorInfo* info) const
{
    const ZCMapCaja* caja = GetCaja();
    std::unique_ptr<ZCCalculador> calculador;
    for (int n = 0; n < formulas.size(); ++n) {
        if (formulas.at(n).isEmpty())
            continue;
        if (!calculador) {
            calculador = std::make_unique<ZCCalculador>(GetObjetoPrincipal(), GetMapTablaPropiedad(i));
            calculador->m_bComprobacion = true;
        }
        ZCFormula resuelta;
        QString error;
        const bool macro = caja && caja->ResolverMacrosJavaScript_Formula(formulas.at(n), resuelta);
        if (!calculador->Verificar(macro ? resuelta : formulas.at(n), error))
            info->AddErrorPropiedad(
                i, numeradas
                       ? TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Nº %1 / %2")).arg(QString::number(n + 1), error)
                       : error);
    }
}

void ZCMapObjeto::GetErroresPropiedad(int i, ZCMapErrorInfo* info) const
{
    const ZCMapPropiedad& propiedad = m_info->propiedades[i];
    const auto subobjeto = [&](EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) {
        if (!GetObjetoPropiedad(i))
            info->AddErrorPropiedad(i, Inexistente(kind, id.GetTexto()));
    };
    const auto senda = [&](const QString& texto) {
        QList<const ZCMapObjeto*> hallados;
        QString error;
        if (!GetObjetoPrincipal()->AnalizarIdCompuestoControl(texto, hallados, error))
            info->AddErrorPropiedad(i, error);
    };

    switch (propiedad.tipo) {
    case tdIdentificador: {
        const auto& id = Propiedad<ZCIdentificadorPrimario>(i);
        if (!id.IsEmpty() || !PuedeFaltar(this, i))
            subobjeto(propiedad.kind, id);
        break;
    }
    case tdReferencia: ControlaErrorReferencia(i, propiedad.kind, Propiedad<ZCIdentificadorRef>(i), info); break;
    case tdReferenciaTotal: {
        const auto& total = Propiedad<ZCIdentificadorTotal>(i);
        ControlaErrorReferencia(i, total.GetTipo(), total, info);
        break;
    }
    case tdFormula: GetErroresFormulas(i, {Propiedad<ZCFormula>(i)}, false, info); break;
    case tdListaFormulas: GetErroresFormulas(i, Propiedad<QList<ZCFormula>>(i), true, info); break;
    case tdControl: senda(Propiedad<QString>(i)); break;
    case tdListaCampoFormula: {
        const auto& pares = Propiedad<ZCListaCampoFormula>(i);
        QList<ZCFormula> formulas;
        for (const auto& par : pares)
            formulas.append(par.second);
        GetErroresFormulas(i, formulas, true, info);
        ZCIdentificadorRef destino;
        if ((GetTipo() != moTuboLista && GetTipo() != moTuboFicha) || GetDestino(destino) == odNinguno)
            break;
        if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, destino))
            for (const auto& par : pares)
                if (!GetCampoByIDPrimario(tabla, par.first))
                    info->AddErrorPropiedad(i, Inexistente(moCampo, par.first.GetTexto()));
        break;
    }
    case tdParametro: {
        const QString& texto = Propiedad<QString>(i);
        const EMITipoMapObjeto kind = ResuelveTipoMapObjetoPropiedad(i);
        switch (ResuelveTipoDeDatoPropiedad(i)) {
        case tdIdentificador: {
            const ZCIdentificadorPrimario id(texto);
            if (!id.IsEmpty() || GetTipo() != moInstruccion || !ParametroPuedeFaltar(this, i))
                subobjeto(kind, id);
            break;
        }
        case tdReferencia: {
            ZCIdentificadorRef ref;
            ref.SetID(texto);
            ControlaErrorReferencia(i, kind, ref, info);
            break;
        }
        case tdReferenciaTotal: {
            ZCIdentificadorTotal total;
            if (total.SetIDCompuesto(texto) && !total.IsEmpty())
                ControlaErrorReferencia(i, total.GetTipo(), total, info);
            else
                info->AddErrorPropiedad(i, TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin objeto")));
            break;
        }
        case tdFormula: GetErroresFormulas(i, {ZCFormula(texto)}, false, info); break;
        case tdControl: senda(texto); break;
        default: break;
        }
        break;
    }
    default: break;
    }
}

void ZCMapObjeto::GetErroresEspecificos(ZCMapErrorInfo* info) const
{
    const auto error = [info](int i, const char* texto) { info->AddErrorPropiedad(i, TraduceError(texto)); };
    const auto sinMenu = [&](int i, EMITipoDeMenupopupGeneric tipo, const ZCIdentificadorRef& menu) {
        if (tipo == 2 && menu.IsEmpty())
            error(i, QT_TRANSLATE_NOOP("ZCMapObjeto", "inexistente"));
    };
    // A form or grid that an object shows has to work on the object's own table.
    const auto otraTabla = [&](int i, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref, const char* texto) {
        const ZCMapObjeto* vista = GetEstibador()->GetObjeto(kind, ref);
        if (vista && GetIdTablaAsociada(vista) != GetIdTablaAsociada(this))
            error(i, texto);
    };
    const auto existeTabla = [&](int i, const ZCIdentificadorRef& ref) {
        if (!GetEstibador()->GetObjeto(moTabla, ref))
            info->AddErrorPropiedad(
                i, TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla inexistente %1")).arg(ref.GetTexto()));
    };

    switch (GetTipo()) {
    case moTabla:
        if (!GetNumeroObjetos(moCampo))
            error(Tabla_NumeroCampos, QT_TRANSLATE_NOOP("ZCMapObjeto", "Ninguno"));
        break;
    case moCampo: {
        const bool inicial = !Propiedad<ZCFormula>(Campo_ContenidoInicial).isEmpty();
        if ((inicial || !Propiedad<ZCFormula>(Campo_Formula).isEmpty()) && !EsOK_ControlRedundanciaFormulasCampo(this))
            error(inicial ? Campo_ContenidoInicial : Campo_Formula,
                  QT_TRANSLATE_NOOP(
                      "ZCMapObjeto",
                      "El campo interviene en esta fórmula o en la de uno de los campos que intervienen (recursivo)"));
        const int enlace = GetTipoCampoPuntero(this);
        if (enlace == 2 && Propiedad<ZCIdentificadorRef>(Campo_TablaEstaticaEnlazada).IsEmpty())
            error(Campo_TablaEstaticaEnlazada, QT_TRANSLATE_NOOP("ZCMapObjeto", "inexistente"));
        if ((enlace == 1 || enlace == 3 || enlace == 4) && GetIDTablaEnlazada(this).IsEmpty())
            error(Campo_TablaEnlazada, QT_TRANSLATE_NOOP("ZCMapObjeto", "inexistente"));
        break;
    }
    case moIndice: {
        if (!NumeroPartesIndice(this))
            error(Indice_NumeroPartes, QT_TRANSLATE_NOOP("ZCMapObjeto", "Ninguna"));
        const int claves = GetNumeroClavesIndice(this);
        if (GetTipoIndice(this) != 2 || claves < 2)
            break;
        const int primera = NumeroPartesIndice(this) ? GetLongitudRealParte(GetParteIndice(this, 0)) : 0;
        for (int j = 1; j < claves && j < NumeroPartesIndice(this); ++j)
            if (GetLongitudRealParte(GetParteIndice(this, j)) != primera)
                info->AddErrorPropiedad(
                    Indice_NumeroClaves,
                    TraduceError(
                        QT_TRANSLATE_NOOP("ZCMapObjeto", "Las %1 primeras partes han de ser de la misma longitud"))
                        .arg(claves));
        break;
    }
    case moIndiceComplejo: {
        existeTabla(ZCMapErrorInfo::origen, GetTablaPrimariaIndiceComplejo(this));
        existeTabla(IndiceComplejo_TablaParaBusquedas, GetTablaBusquedasIndiceComplejo(this));
        if (IsVisiblePropiedad(IndiceComplejo_ResolucionDir) && !GetCampoResolucionDirIndiceComplejo(this))
            info->AddErrorPropiedad(
                IndiceComplejo_ResolucionDir,
                TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "El campo ha de apuntar a la tabla %1"))
                    .arg(GetTablaBusquedasIndiceComplejo(this).GetTexto()));
        if (!NumeroPartesIndiceComplejo(this))
            error(IndiceComplejo_NumeroPartes, QT_TRANSLATE_NOOP("ZCMapObjeto", "Ninguna"));
        break;
    }
    case moRejilla: sinMenu(Rejilla_MenuContexto, GetTipoDeMenupopupRejilla(this), GetMenupopupRejilla(this)); break;
    case moArbol: sinMenu(Arbol_MenuContexto, GetTipoDeMenupopupArbol(this), GetMenupopupArbol(this)); break;
    case moCasillero:
        sinMenu(Casillero_MenuContexto, GetTipoDeMenupopupCasillero(this), GetMenupopupCasillero(this));
        break;
    case moCoverFlow:
        sinMenu(CoverFlow_MenuContexto, GetTipoDeMenupopupCoverFlow(this), GetMenupopupCoverFlow(this));
        break;
    case moComboBox:
        sinMenu(ComboBox_MenuContexto, GetTipoDeMenupopupComboBox(this), GetMenupopupComboBox(this));
        break;
    case moListView:
        sinMenu(ListView_MenuContexto, GetTipoDeMenupopupListView(this), GetMenupopupListView(this));
        break;
    case moPVCListaQML:
        sinMenu(PVCListaQML_MenuContexto, GetTipoDeMenupopupPVCListaQML(this), GetMenupopupPVCListaQML(this));
        break;
    case moTitanGrid:
        sinMenu(TitanGrid_MenuContexto, GetTipoDeMenupopupTitanGrid(this), GetMenupopupTitanGrid(this));
        break;
    case moSubcontrol: {
        const ZCMapObjeto* formulario = GetMapObjetoFormularioSubcontrol(this);
        ZCIdentificadorRef origen, suya;
        if (!formulario || formulario->GetOrigen(origen) != odFicha)
            break;
        GetIDTablaDelSubcontrol(this, suya);
        if (suya != origen)
            error(Subcontrol_Formulario,
                  QT_TRANSLATE_NOOP("ZCMapObjeto", "la tabla del subformulario no es la adecuada"));
        break;
    }
    case moBusqueda:
        otraTabla(Busqueda_Formulario, moFormulario, GetFormularioBusqueda(this),
                  QT_TRANSLATE_NOOP("ZCMapObjeto", "No pertenece a la misma tabla que la búsqueda"));
        break;
    case moLupa:
        otraTabla(Lupa_Formulario, moFormulario, GetFormularioLupa(this),
                  QT_TRANSLATE_NOOP("ZCMapObjeto", "No pertenece a la misma tabla que la lupa"));
        break;
    case moLocalizador:
        otraTabla(Localizador_Rejilla, moRejilla, GetRejillaLocalizador(this),
                  QT_TRANSLATE_NOOP("ZCMapObjeto", "No pertenece a la misma tabla que el localizador"));
        break;
    case moIndiceLocalizador:
        otraTabla(IndiceLocalizador_FormularioPersonalizacion, moFormulario, GetFormularioIndiceLocalizador(this),
                  QT_TRANSLATE_NOOP("ZCMapObjeto", "No pertenece a la misma tabla que el localizador"));
        break;
    case moInstruccion: {
        const EINGruposInstrucciones grupo = GetGrupoInstrucciones(GetComandoInstruccion(this));
        if (grupo == giAPI)
            error(Instruccion_Comando,
                  QT_TRANSLATE_NOOP("ZCMapObjeto",
                                    "El grupo de comandos APIZIN está obsoleto aunque todavía operativo."));
        else if (grupo == giScripts)
            error(Instruccion_Comando,
                  QT_TRANSLATE_NOOP("ZCMapObjeto",
                                    "El grupo de comandos Scripts está obsoleto aunque todavía operativo."));
        break;
    }
    default: break;
    }
}

bool ZCMapObjeto::GetErrores(ZCMapErrorInfo* info) const
{
    if (GetTipo() == moInstruccion && GetDesactivadaInstruccion(this))
        return false;

    const auto compruebaTabla = [&](int i, EMIOrigenDeDatos origen, const ZCIdentificadorRef& tabla) {
        if (origen == odNinguno)
            return;
        if (tabla.IsEmpty())
            info->AddErrorPropiedad(i, TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "sin tabla")));
        else if (!GetEstibador()->GetObjeto(moTabla, tabla))
            info->AddErrorPropiedad(i, TraduceError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla inexistente: %2"))
                                           .replace(QLatin1String("%2"), tabla.ObtenerIDLegible()));
        else if (GetTipo() != moInstruccion)
            ControlaErrorObjetoNoVisible(i, moTabla, tabla, info);
    };
    ZCIdentificadorRef origen, destino;
    const EMIOrigenDeDatos tipoOrigen = GetOrigen(origen);
    compruebaTabla(ZCMapErrorInfo::origen, tipoOrigen, origen);
    const EMIOrigenDeDatos tipoDestino = GetDestino(destino);
    compruebaTabla(ZCMapErrorInfo::destino, tipoDestino, destino);

    for (int i = 0; i < m_info->numPropiedades; ++i)
        if (IsEnablePropiedad(i))
            GetErroresPropiedad(i, info);
    GetErroresEspecificos(info);

    for (int t = 0; t < m_info->numSubobjetos; ++t)
        if (const ZCSubcaja* subcaja = GetSubcaja(m_info->subobjetos[t]))
            for (const ZCMapObjeto* sub : *subcaja) {
                ZCMapErrorInfo* nodo = info->AddSubObjeto(sub->GetTipo(), sub->GetIdentificador());
                if (!sub->GetErrores(nodo))
                    info->DelSubObjeto(nodo);
            }
    return info->TieneErrores();
}
