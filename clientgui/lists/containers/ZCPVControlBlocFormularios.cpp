/*
 * Shows the records of a list one at a time in a single form, with a toolbar that numbers them as
 * pages. A page change or a record number ends in SetCurrentPundir, which moves the list only once
 * the form has settled what was typed. MuestraActual brings page and form into line with a
 * position. CreaVista makes toolbar and form, so methods that use them test for null first.
 * Leaving a record and closing the view share DejaFicha, which collects pending work in a
 * RespuestasAlCerrar.
 */
#include "clientgui/lists/containers/ZCPVControlBlocFormularios.h"

#include "basegui/display/ZCPaginadorToolbar.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/ClienteRun.h"
#include "core/kinds/BlocFormularios.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"

#include <QVBoxLayout>

#include <memory>

static const RegistraVista registraBloc({moBlocFormularios}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlBlocFormularios(padre);
});
static const RegistraClaseVista<ZCPVControlBlocFormularios> claseBloc("ZFormBlockListDataView");

ZCPVControlBlocFormularios::ZCPVControlBlocFormularios(QWidget* padre)
    : ZCPVControlLista(DataViewFormBlock, padre), m_marco(new QWidget(this))
{
    auto* colocado = new QVBoxLayout(m_marco);
    colocado->setContentsMargins(0, 0, 0, 0);
    SetMainWidget(m_marco, 1);
}

// Gives false without a form object, and also when the child turns out not to be a form, although
// that child is then placed in the frame.
bool ZCPVControlBlocFormularios::CreaVista()
{
    const ZCMapObjeto* formulario =
        GetEstibador()->GetObjeto(moFormulario, GetFormularioBlocFormularios(GetObjetoMain()));
    if (!formulario)
        return false;
    m_paginas = new ZCPaginadorToolbar(GetNumeroFichas(), this);
    SetToolBar(m_paginas, GetPosicionToolbarBlocFormularios(GetObjetoMain()) == pgArriba);
    // Pages count from 1 and positions from 0, so page 5 asks for position 4. The comparison ends
    // the round trip when the toolbar only reports where the list already is.
    connect(m_paginas, &ZCPaginadorToolbar::numPaginaChanged, this, [this](quint32 pagina) {
        if (pagina - 1 != GetCurrentPundir())
            SetCurrentPundir(pagina - 1);
    });
    AddOpcionesAlternadorToToolbar(m_paginas);

    if (GetLista()->GetPosicion() < 0)
        GetLista()->SetPosicion(0);
    ZCProcesadorFicha* procesador = GetLista()->CrearProcesadorFichaMismaTabla();
    procesador->InitObjetoMain(formulario);
    Puerta([&] {
        if (GetDirActual())
            procesador->GetFicha()->Leer(GetDirActual());
        else
            procesador->GetFicha()->InitContenidos();
    });
    ZCPVControl* vista = CrearPVCHijo(procesador, false);
    m_formulario = qobject_cast<ZCPVControlFormulario*>(vista);
    // No view has taken the processor over, so it is deleted here.
    if (!vista)
        delete procesador;
    else
        m_marco->layout()->addWidget(new AreaFormulario(vista, m_marco));
    if (m_formulario)
        AtiendeFormulario(m_formulario, this);
    setFocusProxy(vista);
    return m_formulario;
}

QWidget* ZCPVControlBlocFormularios::GetControl(const QString& senda) const
{
    return BuscaWidget(m_formulario, senda.section(QLatin1Char('.'), 1));
}

ZCPVControl* ZCPVControlBlocFormularios::GetControlPVC(const QString& senda) const
{
    return BuscaPVC(m_formulario, senda.section(QLatin1Char('.'), 1));
}

// The record that the form shows

bool ZCPVControlBlocFormularios::AceptaEdicion()
{
    // The answers are local and carried out at once, because the move waits for the result; in
    // PreguntaSiCierra that is left to the caller.
    RespuestasAlCerrar respuestas;
    return DejaFicha(respuestas, false) && respuestas.Cumple();
}

bool ZCPVControlBlocFormularios::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    return DejaFicha(respuestas, true);
}

bool ZCPVControlBlocFormularios::DejaFicha(RespuestasAlCerrar& respuestas, bool cierra)
{
    // Questions run an event loop in which the form may be deleted, so it is held by a guarded
    // pointer and tested again after each of them.
    const QPointer<ZCPVControlFormulario> formulario(m_formulario);
    if (formulario && !formulario->GuardaFilas(&respuestas))
        return false;
    if (!formulario || !formulario->HayPorGuardar())
        return true;
    const int cambio = GetCambioEnFichaBlocFormularios(GetObjetoMain());
    if (cambio != blocCancela && ClienteRun::HayQueReabrir())
        return PreguntaSiPierdeLoEscrito(*this, formulario->GetFicha()) && formulario &&
               formulario->Deja(respuestas, false);
    // Without a question, blocAcepta stores and blocCancela drops: the latter gives No here and so
    // ends in Deja(respuestas, false).
    auto respuesta = cambio == blocAcepta ? QMessageBox::Yes : QMessageBox::No;
    if (cambio == blocPregunta)
        respuesta = PreguntaSobreFicha(*this, formulario->GetFicha(),
                                       tr("La ficha de %1 tiene cambios.\n¿Desea realizar las modificaciones?"),
                                       QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel, QMessageBox::Yes);
    if (!formulario || respuesta == QMessageBox::Cancel)
        return false;
    if (!cierra || cambio != blocAcepta)
        return formulario->Deja(respuestas, respuesta == QMessageBox::Yes);
    // What is stored unasked and cannot be would keep the view open for ever, and its window.
    const auto descarta = [this, formulario] {
        return formulario &&
               PreguntaSobreFicha(*this, formulario->GetFicha(),
                                  tr("Lo escrito en la ficha de %1 no se ha guardado. ¿Descartarlo?"),
                                  QMessageBox::Yes | QMessageBox::No, QMessageBox::No) == QMessageBox::Yes &&
               formulario;
    };
    // Separate answers let a failed store be noticed here, before it fails those of the caller.
    // They are shared because the function below runs after this method has returned.
    const auto suyas = std::make_shared<RespuestasAlCerrar>();
    if (!formulario || !formulario->Deja(*suyas, true))
        return descarta() && formulario->Deja(respuestas, false);
    // Runs when the caller carries out its answers. A failed store leads to the question whether
    // to drop the changes; a refusal gives false and leaves them in the form.
    respuestas.Guarda([suyas, descarta, formulario] {
        if (suyas->Cumple())
            return true;
        const bool sin = descarta();
        if (sin)
            formulario->DescartaCambios();
        return sin;
    });
    return true;
}

void ZCPVControlBlocFormularios::SetCurrentPundir(unsigned int posicion)
{
    // The tests run in order: the same position asks nothing, and AceptaEdicion, which may store
    // or ask, comes last. When it refuses, the toolbar goes back to the old page.
    if (posicion == GetCurrentPundir() || EsperaAPersonas() || AceptaEdicion()) {
        ZCPVControlLista::SetCurrentPundir(posicion);
    } else if (m_paginas) {
        m_paginas->SetPaginaActual(GetCurrentPundir() + 1);
    }
}

void ZCPVControlBlocFormularios::SelectDir(unsigned int n)
{
    if (GetLista())
        SetCurrentPundir(unsigned(qMax(0, GetLista()->GetTabladir().LocalizarDir(n))));
}

void ZCPVControlBlocFormularios::MuestraActual(int posicion)
{
    if (!m_formulario)
        return;
    // Position -1 gives page 0. The toolbar exists whenever the form does, since CreaVista makes
    // it first.
    m_paginas->SetPaginaActual(quint32(posicion + 1));
    // On an empty list people write a new record, which belongs to the one around the view. Once it is stored, or the
    // last one deleted, the form goes on with another one.
    if (m_formulario->GetDir() != GetDirActual() ||
        ((!GetDirActual() || m_formulario->EraNueva()) && !m_formulario->SeHaTecleado()))
        m_formulario->SetDir(GetDirActual());
}

void ZCPVControlBlocFormularios::ResetModel()
{
    if (m_paginas)
        m_paginas->SetTotalPaginas(GetNumeroFichas());
}

void ZCPVControlBlocFormularios::Refrescar()
{
    if (m_formulario)
        m_formulario->Refrescar();
}

void ZCPVControlBlocFormularios::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    if (m_formulario)
        m_formulario->RefrescarVariableGlobal(variable);
}

// Commands

QObject* ZCPVControlBlocFormularios::form() { return m_formulario; }

ZCPVControl* ZCPVControlBlocFormularios::GetVistaActiva() const
{
    // The form itself does not count as its own active list, nor does a child of another kind;
    // both give null.
    ZCPVControl* activa = m_formulario ? m_formulario->GetPVCHijoActivo() : nullptr;
    return activa && activa != m_formulario && activa->EsTipoLista() ? activa : nullptr;
}

#include "moc_ZCPVControlBlocFormularios.cpp"
