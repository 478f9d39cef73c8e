/*
 * Carries values down from the record to the widgets and up again. LlenaControles sets what is
 * enabled and then has Llena fill the controls; ControlesToFicha looks for widgets whose content
 * has changed and gives them to Escribe, and the ControlToFicha functions store values, mostly
 * through EscribeContenido. Both ways share four notes in each control: valor is what was last
 * filled in, mostrado what the widget then showed, lleno whether that still holds, and hecho what
 * the record made of a typed text. They keep a fill from overwriting somebody who is typing.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/MaestrosEnLista.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/runner/CursorQueda.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/UnaVezPorLlenado.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Comun.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/SelectAllText.h"

#include <QAbstractButton>
#include <QAbstractSpinBox>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QTextEdit>

#include <optional>

// Between the record and the widgets.

ZCDato ZCPVControlFormulario::CalculaFormula(const ZCFormula& formula)
{
    return m_procesador->CalcularFormula(formula);
}

// Null unless the content is a plain field: expressions, paths and variables have none. The field
// is looked up in the table of the control's own record, which need not be the form's.
const ZCMapObjeto* ZCPVControlFormulario::GetMapCampoControl(const ZCMapObjeto* control) const
{
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    const ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
    if (contenido.GetTipo() != ZCFormula::campo || !ficha || !ficha->GetTabla())
        return nullptr;
    return ficha->GetTabla()->GetObjeto(moCampo, contenido.GetCampos().value(0));
}

// What a write from this control ends up in: a global variable, a local one or a field. Its type
// and length decide how typed text is read.
const ZCMapObjeto* ZCPVControlFormulario::GetMapEscritoControl(const ZCMapObjeto* control) const
{
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    const ZCRunVariables* locales = m_procesador->m_pRunVariables;
    if (contenido.GetTipo() == ZCFormula::variableGlobal)
        return GetEstibador()->GetObjeto(moVariable, contenido.GetReferencias().value(0));
    if (contenido.GetTipo() == ZCFormula::variableLocal && locales && locales->GetPropietario())
        return locales->GetPropietario()->GetObjeto(moVariable, ZCIdentificadorPrimario(contenido.GetTextoCompacto()));
    return GetMapCampoControl(control);
}

bool ZCPVControlFormulario::isControlCampoPunteroMaestro(const ZCMapObjeto* control) const
{
    return GetCampoPunteroContenidoControl(control, nullptr);
}

bool ZCPVControlFormulario::isControlCampoPunteroTablaEstatica(const ZCMapObjeto* control) const
{
    const ZCMapObjeto* campo = GetMapCampoControl(control);
    return campo && GetTipoCampoPuntero(campo) == cpEstatica;
}

bool ZCPVControlFormulario::isControlCampoIconoTablaEstatica(const ZCMapObjeto* control) const
{
    const ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
    int especial = 0;
    return ficha && GetFormulaContenidoControl(control).GetTipo() == ZCFormula::ruta &&
           GetCampoFormula(GetFormulaContenidoControl(control), ficha->GetTabla(), especial) && especial == 2;
}

// False for a field of an extension, since its parent is another table. LlenaControles relies on
// this to decide which texts it may spare.
bool ZCPVControlFormulario::EsCampoDeLaTablaDelFormulario(const ZCMapObjeto* control) const
{
    const ZCMapObjeto* campo = GetMapCampoControl(control);
    const auto* deFicha = qobject_cast<ZCProcesadorFicha*>(m_procesador);
    return campo && deFicha && campo->GetObjetoPadre() == deFicha->GetTabla();
}

bool ZCPVControlFormulario::HayContenidoControl(const ZCMapObjeto* control) const
{
    return !GetFormulaContenidoControl(control).isEmpty();
}

ZCDato ZCPVControlFormulario::GetResultContenidoControl(const ZCMapObjeto* control)
{
    // A control with a record of its own is calculated there; in the form's processor its field
    // names would be taken for those of the form's record.
    ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
    if (ficha && ficha != GetFicha())
        return ficha->GetCalculador()->Calcular(GetFormulaContenidoControl(control));
    return CalculaFormula(GetFormulaContenidoControl(control));
}

QString ZCPVControlFormulario::GetTextoControl(const ZCMapObjeto* control)
{
    // A control without content shows its name, as a caption does.
    return HayContenidoControl(control) ? TextoVisible(GetResultContenidoControl(control)) : control->GetNombre();
}

ZCCampoObjeto* ZCPVControlFormulario::GetCampoObjetoControl(const ZCMapObjeto* control)
{
    ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    if (!ficha)
        return nullptr;
    ZCIdentificadorPrimario campo;
    if (contenido.GetTipo() == ZCFormula::campo) {
        campo = contenido.GetCampos().value(0);
        if (!ficha->LoadCampoObjeto(campo))
            return nullptr;
    } else if (contenido.GetTipo() == ZCFormula::ruta) {
        // For a path the record changes on the way: the call returns the one where the path ends
        // and puts the field there into campo. The compact text is passed without its first
        // character.
        ficha = ficha->LoadCampoObjeto(contenido.GetTextoCompacto().mid(1), campo);
    } else {
        return nullptr;
    }
    return ficha && ficha->GetRegistro() ? ficha->GetRegistro()->GetCampoObjeto(campo) : nullptr;
}

const ZCImagen* ZCPVControlFormulario::GetCampoIconoTablaEstaticaControl(const ZCMapObjeto* control)
{
    ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
    return ficha && isControlCampoIconoTablaEstatica(control)
               ? ImagenDeItem(*ficha, GetFormulaContenidoControl(control).GetTextoCompacto().mid(1))
               : nullptr;
}

// Down

/// What the record has left out at the end of a text: the space before the next word.
static QString EspaciosSinGuardar(const ControlDeFormulario& c)
{
    // With "Casa " shown and "Casa" in the record, the rest is one space, which is returned. With
    // "2," shown for 2 the rest is a comma, and nothing is returned. Only the length of hecho
    // counts, its letters are not compared.
    const QString resto = c.mostrado.toString().mid(c.hecho.toString().size());
    return resto.trimmed().isEmpty() ? resto : QString();
}

/// What is typed next takes the place of all that stands there, also when that is another text by then.
static bool TodoMarcado(const QWidget* editor)
{
    // A spin box keeps its text in a line edit inside it. Other editors, such as a QTextEdit, give
    // null and so count as not selected.
    const auto* linea = qobject_cast<const QAbstractSpinBox*>(editor) ? editor->findChild<QLineEdit*>()
                                                                      : qobject_cast<const QLineEdit*>(editor);
    return linea && linea->hasSelectedText() && linea->selectedText() == linea->text();
}

// Puts the content of one control into its widget, unless the widget shows it already or
// somebody's typing would suffer, and notes what it has done for the next fill and for
// ControlesToFicha.
void ZCPVControlFormulario::Llena(ControlDeFormulario& c)
{
    if (!c.tipo->pon || !c.tipo->contenido)
        return;
    const Lectura lectura;
    const QVariant valor = c.tipo->contenido(*this, c);
    // An unchanged value is not put again. This also keeps a text that DejaPorCorregir has left
    // standing. If the server gave no answer, the value may be incomplete and must not replace
    // what is in a widget that has the keyboard.
    if ((c.lleno && valor == c.valor) || (lectura.FaltaServidor() && CursorQueda::TieneTeclado(c.editor)))
        return;
    // Cursor and scroll position stay where the widget shows it already.
    const bool esta = c.tipo->muestra && c.tipo->muestra(c) == valor;
    // Who is typing a text sees what he types: "2," stays, though the record has made 2 of it.
    const bool seTeclea = !esta && c.hecho.isValid() && CursorQueda::TieneTeclado(c.editor);
    // The record holds just what it made of this typing, so there is nothing new to show.
    if (seTeclea && valor == c.hecho)
        return;
    const QString espacios = seTeclea && !valor.toString().isEmpty() ? EspaciosSinGuardar(c) : QString();
    if (!esta) {
        // Asked before the text is put, since that drops the selection.
        const bool todo = TodoMarcado(c.editor);
        const CursorQueda cursor(seTeclea ? c.editor.data() : nullptr);
        c.tipo->pon(c, espacios.isEmpty() ? valor : valor.toString() + espacios);
        if (todo)
            selectAllText(c.editor);
        GetFormularioPrincipal()->m_haPuesto = true;
    }
    c.valor = valor;
    // Read back from the widget, which may show the value in its own form. ControlesToFicha
    // compares with this, not with valor.
    c.mostrado = c.tipo->muestra ? c.tipo->muestra(c) : QVariant();
    // With spaces added the widget shows more than the record has, so the control still counts as
    // being typed in: lleno stays false and hecho gets the value, and the next fill with the same
    // value stops early.
    c.lleno = espacios.isEmpty();
    c.hecho = c.lleno ? QVariant() : valor;
}

static bool SeTeclea(const ControlDeFormulario& c)
{
    // Typed, but not yet handed to the record: Escribe gives a text control a valid hecho.
    return !c.lleno && !c.hecho.isValid() && CursorQueda::TieneTeclado(c.editor);
}

void ZCPVControlFormulario::FichaToControles(int nControlExcluir)
{
    // -1 leaves out no control and fills them all. With a control to leave out, the texts in use
    // are spared as well.
    LlenaControles(nControlExcluir == -1 ? Llenado::Todo : Llenado::MenosTextosEnUso, nControlExcluir);
}

void ZCPVControlFormulario::LlenaControles(Llenado cuales, int menos)
{
    // Putting values may set off another fill, which ends here. So does the call that comes back
    // from the main form at the end of this function.
    if (m_llenando || !m_procesador)
        return;
    TomaTextoPendiente(); // or the old text would come back
    Puerta([&] {
        const QScopedValueRollback<bool> llenando(m_llenando, true);
        const UnaVezPorLlenado unaVez;
        EnDisableControles();
        // The subforms get the kind of fill but not menos, which is an index into this form's
        // controls only.
        RecorreFormularios([cuales](ZCPVControlFormulario* hijo) { hijo->LlenaControles(cuales); });
        for (size_t n = 0; n < m_controles.size(); ++n) {
            ControlDeFormulario& c = m_controles[n];
            // ctLayout merely stands in where there is no widget; such a control is skipped below.
            const EMITipoControl tipo = c.widget ? GetTipoControl(c.objeto) : ctLayout;
            const bool texto = tipo == ctCajaDeTexto || tipo == ctCajaDeTextoEnriquecido;
            const bool escribiendo =
                cuales == Llenado::MenosTextosEnUso     ? texto && c.lleno && EsCampoDeLaTablaDelFormulario(c.objeto)
                : cuales == Llenado::MenosDondeSeTeclea ? !c.lleno && CursorQueda::TieneTeclado(c.editor)
                                                        : cuales == Llenado::MenosLoTecleado && SeTeclea(c);
            if (c.widget && int(n) != menos && !escribiendo)
                Llena(c);
        }
        // The form around it shows the same record. Its call comes back here, and must not touch what is being typed.
        if (cuales == Llenado::MenosTextosEnUso && EsSubformulario())
            GetFormularioPrincipal()->LlenaControles(cuales);
        RefrescarFichasExtensionPendientes();
    });
}

void ZCPVControlFormulario::ClearControles()
{
    // Keeps LlenaControles from filling again while the widgets are being emptied.
    const QScopedValueRollback<bool> llenando(m_llenando, true);
    RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->ClearControles(); });
    for (ControlDeFormulario& c : m_controles) {
        if (c.widget && c.tipo->pon)
            c.tipo->pon(c, QVariant());
        // ControlesToFicha passes over controls that are not filled, so the blanks do not reach
        // the record. The next Llena puts its value even if it equals the old one.
        c.lleno = false;
        c.hecho.clear();
    }
}

// Whether the user may change this control at all. A data view is closed while the extension
// record it belongs to is new; a control that writes nothing, has no record or shows a variable is
// free, and for the others the extensions of the main form decide.
bool ZCPVControlFormulario::PuedeTeclearse(const ControlDeFormulario& c)
{
    if (!c.guarda)
        return false;
    if (c.tipo == &tipoVistaDeDatos) {
        const ZCFicha* deTabla = GetDeTablaExtension(c.widget);
        return !deTabla || !ExtensionesFicha::EsNueva(*deTabla);
    }
    const auto contenido = GetFormulaContenidoControl(c.objeto).GetTipo();
    const ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(c.objeto));
    return !c.tipo->escribe || !ficha || contenido == ZCFormula::variableGlobal ||
           contenido == ZCFormula::variableLocal || GetFormularioPrincipal()->m_extensiones.PuedeTeclearse(*ficha);
}

bool ZCPVControlFormulario::HayCambiosSinGuardar()
{
    const ZCPVControlFormulario& principal = *GetFormularioPrincipal();
    // A record with an address is asked whether it has changed. A new one has none, so its content
    // is compared with the copy taken on opening; without that copy nothing counts as changed.
    return principal.GetDir() ? principal.HaCambiadoFicha() || HaCambiadoFicha() // a page may extend it
                              : principal.m_alAbrir && *principal.GetFicha()->GetRegistro() != *principal.m_alAbrir;
}

void ZCPVControlFormulario::OlvidaLoDeOtra()
{
    // EnDisableControles falls back on m_activo when a condition gets no answer. Left at true, it
    // would open this record because the last one was open.
    m_activo = false;
    m_calculado.Olvida();
    // What was looked up for the last one nobody has chosen for this one, unless it shows what the record holds.
    for (ControlDeFormulario& c : m_controles)
        if (c.widget && c.tipo == &tipoDataCatcher && GetContenidoInicialControl(c.objeto).isEmpty())
            c.tipo->pon(c, QVariant());
    RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->OlvidaLoDeOtra(); });
}

// Works out again which controls are shown, enabled and read-only. It touches a widget only where
// the result differs from its present state or the read-only mode is to be set, and may be called
// as often as needed.
void ZCPVControlFormulario::EnDisableControles()
{
    // None when no server says so: what is open stays as it is, for somebody may be typing there.
    const auto cumple = [this](const ZCFormula& condicion) -> std::optional<bool> {
        const Lectura lectura;
        const bool si = !CalculaFormula(condicion).GetValor().IsZero();
        // An empty answer means the server was missing, and callers then keep the present state
        // with value_or. Before m_alAbrir is set there is no state worth keeping, so the
        // calculated value counts.
        return m_alAbrir && lectura.FaltaServidor() ? std::nullopt : std::optional<bool>(si);
    };
    const ZCFormula& condicionFormulario = GetCondicionActivoFormulario(GetFormulario());
    // Who closes a file has to store that, or take it back.
    m_activo = condicionFormulario.isEmpty() || cumple(condicionFormulario).value_or(m_activo) ||
               (m_activo && !condicionFormulario.GetCampos().isEmpty() && HayCambiosSinGuardar());
    const bool formularioActivo = m_activo;
    RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->EnDisableControles(); });
    for (ControlDeFormulario& c : m_controles) {
        if (!c.widget)
            continue;
        const ZCFormula& visible = GetCondicionVisibleControl(c.objeto);
        // isHidden tells the widget's own state. isVisible would be false for a whole page that is
        // not showing.
        const bool oculto = c.widget->isHidden();
        // Changes only on a difference: hidden and condition true gives true == true, and it is
        // shown; shown and condition false gives false == false, and it is hidden. Without an
        // answer !oculto never equals oculto.
        if (!visible.isEmpty() && cumple(visible).value_or(!oculto) == oculto)
            c.widget->setVisible(oculto);
        const ZCFormula& activo = GetCondicionActivoControl(c.objeto);
        // cerrado remembers that an earlier pass disabled a control that would otherwise be
        // enabled, so it starts from enabled again. isEnabledTo leaves out disabled parents, which
        // would make the control look disabled itself.
        bool activa = std::exchange(c.cerrado, false) || c.widget->isEnabledTo(c.widget->parentWidget());
        const EMITipoControl tipo = GetTipoControl(c.objeto);
        const int comando = tipo == ctBoton || tipo == ctBotonSvg ? GetComandoControl(c.objeto) : -1;
        if (comando == cmdAccion) {
            const ZCMapObjeto* accion = GetIdObjetoComandoControl(c.objeto).GetMapObjeto();
            if (accion)
                activa = SePuedeElegirAction(accion) && accion->IsActionVisible();
        } else if (comando == cmdAltaExtension || comando == cmdAltaExtensionControlada) {
            activa = !m_extensiones.GetDeTablas().isEmpty();
        }
        // A condition on the form or the control replaces what was found above. An inactive form
        // closes its controls whatever their own condition says.
        if (!condicionFormulario.isEmpty() || !activo.isEmpty())
            activa = formularioActivo && (activo.isEmpty() || cumple(activo).value_or(activa));
        const bool elimina = comando == cmdEliminar || comando == cmdEliminarControlado;
        const bool puede = elimina ? PuedeEliminar() : PuedeTeclearse(c);
        // Types without a read-only mode have to be disabled. The state they would have had goes
        // into cerrado, or they would stay closed once typing is allowed again.
        if (!puede && !c.tipo->soloLectura) {
            c.cerrado = activa;
            activa = false;
        }
        if (activa != c.widget->isEnabledTo(c.widget->parentWidget()))
            c.widget->setEnabled(activa);
        if (c.tipo->soloLectura) {
            const ZCFormula& soloLectura = GetSoloLecturaControl(c.objeto);
            const std::optional<bool> solo = soloLectura.isEmpty() ? false : cumple(soloLectura);
            // Types with a read-only mode stay enabled. With no answer about it the mode is left
            // as it is, unless typing is forbidden anyway; *solo is read only when an answer
            // exists.
            if (!puede || solo)
                c.tipo->soloLectura(*this, c, !puede || *solo);
        }
    }
}

// Up

bool ZCPVControlFormulario::EsEditable(const ControlDeFormulario& c) const
{
    // The widget has to be readable and the type able to write. The content must be something that
    // can be assigned to, except for ctDataCatcherEdit, which is let through without that test.
    return c.tipo->muestra && c.tipo->escribe && PuedeEditarCampoOrVariableControl(c.objeto) &&
           (GetFormulaContenidoControl(c.objeto).EsEditable() || GetTipoControl(c.objeto) == ctDataCatcherEdit);
}

// Hands one changed value to the record. The notes are set before the write, because the write may
// run handlers that fill the form again.
void ZCPVControlFormulario::Escribe(ControlDeFormulario& c, const QVariant& valor)
{
    // A handler may put the old value back, which the next fill then has to show.
    c.mostrado = valor;
    c.lleno = false;
    ZCPVControlFormulario& principal = *GetFormularioPrincipal();
    // A copy of the whole buffer from before, so that m_calculado can compare the record on both
    // sides of the write. While m_avisando is set it is not told.
    const QByteArray antes = principal.GetFicha() ? principal.GetFicha()->GetRegistro()->GetBuffer() : QByteArray();
    c.tipo->escribe(*this, c, valor);
    if (principal.GetFicha() && !principal.m_avisando)
        principal.m_calculado.Teclea(antes, *principal.GetFicha()->GetRegistro());
    // For typed text this holds what the record made of it: "2," may come back as 2, and Llena
    // then leaves "2," standing. Other widgets get an invalid value and are filled normally.
    c.hecho = EsDeTexto(c) ? c.tipo->contenido(*this, c) : QVariant();
}

// True if the widget's text has a reason against it; it is then not written. The record's present
// value goes into valor, so Llena sees no change and does not wipe the text.
bool ZCPVControlFormulario::DejaPorCorregir(ControlDeFormulario& c)
{
    if (c.GetMotivo().isEmpty())
        return false;
    // It stays as long as the record has the value that it has now.
    c.valor = c.tipo->contenido(*this, c);
    c.lleno = true;
    return true;
}

bool ZCPVControlFormulario::EsDeTexto(const ControlDeFormulario& c)
{
    return qobject_cast<QLineEdit*>(c.editor) || qobject_cast<QTextEdit*>(c.editor);
}

bool ZCPVControlFormulario::EsDemasiadoLargo(const ControlDeFormulario& c) const
{
    const ZCLetras cuantas{EsDeTexto(c) ? LetrasDeCampo(GetMapEscritoControl(c.objeto)).longitud : 0, nullptr, nullptr};
    return !cuantas.Motivo(c.tipo->muestra(c).toString()).isEmpty();
}

// Brings what the widgets show into the record, subforms first.
void ZCPVControlFormulario::ControlesToFicha()
{
    TomaTextoPendiente();
    {
        // While this is set, AvisaCambio only notes a change, so many writes end in one
        // contenidoChanged. Each form keeps its own batch.
        const QScopedValueRollback<bool> lote(m_escribiendoLote, true);
        m_loteCambiado = false;
        RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->ControlesToFicha(); });
        for (ControlDeFormulario& c : m_controles) {
            // What is still being typed there counts, too.
            if (auto* editor = c.widget ? qobject_cast<ZEditorMaestro*>(c.editor) : nullptr)
                editor->onEditingFinished();
            // Hidden and disabled controls are not written, nor are those not filled since they
            // were last cleared or written.
            if (!c.widget || !c.lleno || !c.widget->isVisible() || !c.widget->isEnabled() || !EsEditable(c))
                continue;
            const QVariant valor = c.tipo->muestra(c);
            // Compared with what was shown after the fill, not with the record. If 2.345 is shown
            // as 2.35 and nobody touches it, both sides are 2.35 and the record keeps its 2.345.
            if (valor != c.mostrado && !DejaPorCorregir(c))
                Escribe(c, valor);
        }
    }
    // Sent after the batch has ended, so that changes made by those who listen are announced
    // again.
    if (std::exchange(m_loteCambiado, false))
        emit contenidoChanged();
}

void ZCPVControlFormulario::AvisaCambio()
{
    if (m_escribiendoLote)
        m_loteCambiado = true;
    else
        emit contenidoChanged();
}

// Picks the target by the kind of content. Variables take valor; for a field enCampo does the
// writing, once for each record that EscribeEnRepetidas passes, with the position of the field, so
// callers can store something other than valor.
template<class F>
void ZCPVControlFormulario::EscribeContenido(const ZCMapObjeto* control, const ZCDato& valor, F enCampo)
{
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    switch (contenido.GetTipo()) {
    case ZCFormula::campo: {
        ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
        // -1 when the control has no record or the record's layout lacks the field; then nothing
        // is written.
        const int i = ficha ? ficha->GetRegistro()->GetDiseno().PosicionCampo(contenido.GetCampos().value(0)) : -1;
        if (i >= 0)
            EscribeEnRepetidas(*ficha, [&](ZCFicha& una) { enCampo(una, i); });
        break;
    }
    case ZCFormula::variableGlobal:
        m_procesador->SetDatoGlobal(contenido.GetReferencias().value(0), valor);
        return; // it is not of the record
    case ZCFormula::variableLocal:
        if (m_procesador->m_pRunVariables)
            m_procesador->m_pRunVariables->SetDato(ZCIdentificadorPrimario(contenido.GetTextoCompacto()), valor);
        break;
    default: break;
    }
    AvisaCambio();
}

void ZCPVControlFormulario::ControlToFicha(const ZCMapObjeto* control, const QString& texto)
{
    ZCDato valor(texto);
    // Turns the text into a value of the kind that the target field or variable takes, before the
    // overload for values stores it.
    HazValorDeCampo(GetMapEscritoControl(control), valor);
    ControlToFicha(control, valor);
}

void ZCPVControlFormulario::ControlToFicha(const ZCMapObjeto* control, const ZCDato& valor)
{
    // A date or a time alone is only half of a moment. It is joined with the present content, or a
    // new day would wipe out the hour already there.
    const bool mitad = valor.GetTipo() == ZCDato::Fecha || valor.GetTipo() == ZCDato::Hora;
    const ZCDato entero = mitad ? ConLaOtraMitad(valor, GetResultContenidoControl(control)) : valor;
    EscribeContenido(control, entero, [&entero](ZCFicha& ficha, int i) { ficha.SetCampo(i, entero); });
}

void ZCPVControlFormulario::ControlToFicha(const ZCMapObjeto* control, Qt::CheckState estado)
{
    // Half checked is -1 for numbers.
    const int numero = estado == Qt::PartiallyChecked ? -1 : estado == Qt::Checked;
    EscribeContenido(control, ZCDato(numero), [numero](ZCFicha& ficha, int i) {
        // Unchecked is 0, checked 1 and half checked -1. A boolean field has no third state, so
        // there -1 becomes true like 1.
        const bool booleano = ficha.GetRegistro()->GetDiseno().GetCampo(i).tipo == tcBooleano;
        ficha.SetCampo(i, booleano ? ZCDato(numero != 0) : ZCDato(numero));
    });
}

void ZCPVControlFormulario::ControlToFicha(const ZCMapObjeto* control, double numero)
{
    ControlToFicha(control, ZCDato(ZCDecimal(numero)));
}

void ZCPVControlFormulario::ControlToFicha(const ZCMapObjeto* control, const QImage& imagen)
{
    // Only fields take an image. The empty ZCDato is never stored, as the field branch does not
    // use it.
    if (GetFormulaContenidoControl(control).GetTipo() == ZCFormula::campo)
        EscribeContenido(control, ZCDato(), [&imagen](ZCFicha& ficha, int i) { ficha.SetCampo(i, imagen); });
}

// The editor writes into the record itself, without EscribeContenido, so the change is announced
// here.
void ZCPVControlFormulario::ControlEditMaestroToFicha(const ZCMapObjeto* control)
{
    const int n = GetNumeroDeControl(control);
    ZCFicha* ficha = GetFichaDelControl(n);
    auto* editor = n < 0 ? nullptr : qobject_cast<ZBoundFieldEdit*>(m_controles[size_t(n)].editor);
    if (ficha && editor) {
        EscribeEnRepetidas(*ficha, [editor](ZCFicha& una) { editor->GetFichaMaestro(&una); });
        AvisaCambio();
    }
}

// Stores the chosen row of a list. A widget that is a MaestrosEnLista writes the row into the
// record itself; otherwise the row is an index into the items of a static table, and the code of
// that item is stored.
void ZCPVControlFormulario::ControlComboListBoxToFicha(const ZCMapObjeto* control, int indice)
{
    const int n = GetNumeroDeControl(control);
    QWidget* widget = n < 0 ? nullptr : m_controles[size_t(n)].widget.data();
    auto* maestros = dynamic_cast<MaestrosEnLista*>(widget);
    if (ZCFicha* ficha = maestros ? GetFichaDelControl(n) : nullptr) {
        EscribeEnRepetidas(*ficha, [&](ZCFicha& una) { maestros->GetFicha(&una, indice); });
        AvisaCambio();
        return;
    }
    const ZCSublista items = GetItemsEstaticosControl(control);
    // With three items, row 3 is already past the end and is ignored. A negative row passes and
    // stores an empty code.
    if (!isControlCampoPunteroTablaEstatica(control) || indice >= items.size())
        return;
    const QString codigo = indice < 0 ? QString() : items.at(indice)->GetIdentificador().GetTexto();
    // Choosing the same item again writes nothing and so announces no change.
    if (codigo != GetResultContenidoControl(control).GetTexto())
        ControlToFicha(control, codigo);
}

// Empty unless the content is a field that points to a static table. ControlComboListBoxToFicha
// uses the row as an index here, so the widget has to show the items in this order.
ZCSublista ZCPVControlFormulario::GetItemsEstaticosControl(const ZCMapObjeto* control) const
{
    const ZCMapObjeto* campo = GetMapCampoControl(control);
    const ZCMapObjeto* tabla = campo && GetTipoCampoPuntero(campo) == cpEstatica
                                   ? GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo))
                                   : nullptr;
    return tabla ? GetSubObjetos(tabla, moTablaEstaticaItem) : ZCSublista();
}
