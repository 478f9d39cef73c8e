#include "basegui/editors/ZTextEdit.h"
#include "clientgui/forms/TiposControl.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "clientgui/runner/CursorQueda.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "core/records/ZCFicha.h"

#include <QAbstractButton>
#include <QAbstractSpinBox>
#include <QKeyEvent>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QTimer>

// What the widgets report.

static constexpr int esperaValueChanged = 500;

/// Here or around it, one has not ended yet.
static bool EsperaUnManejador(const ZCPVControl& aqui)
{
    const ZCPVControl* vista = &aqui;
    while (vista && !vista->EstaEnManejador())
        vista = vista->GetParentPVC();
    return vista;
}

void ZCPVControlFormulario::Edita(QWidget* widget, bool avisa, bool retarda)
{
    const int n = m_llenando ? -1 : GetControlNumber(widget);
    if (n < 0 || !m_controles[size_t(n)].tipo->muestra)
        return;
    ControlDeFormulario& c = m_controles[size_t(n)];
    const QVariant valor = c.tipo->muestra(c);
    bool misma = c.lleno && valor == c.mostrado;
    // A name is completed while it is typed to its end, and has been chosen once.
    if (!c.lleno && c.tipo == &tipoEnlace)
        Puerta([&] { misma = valor == c.tipo->contenido(*this, c); });
    // Who looks the same article up once more wants its price again.
    if (misma && c.tipo != &tipoDataCatcher)
        return;
    // Of a text with letters that the field lacks handlers make what they need: a tax number without its points.
    const bool cabe = EsDeTexto(c) && !EsDemasiadoLargo(c);
    if (!cabe && !c.GetMotivo().isEmpty()) {
        Puerta([&] {
            // They would take its beginning for the whole.
            if (EsDeTexto(c) && c.valor.isValid() && c.valor != c.mostrado)
                Escribe(c, c.valor);
            DejaPorCorregir(c);
        });
        return;
    }
    const QPointer<QWidget> editor(c.editor);
    const bool despues = retarda && c.objeto->TieneEstilo(eoRetardoValueChanged);
    RecuerdaLoDeDebajo();
    if (!Puerta([&] {
            Escribe(c, valor);
            DejaPorCorregir(c);
        }))
        return;
    {
        // Who types a text has not asked for what follows from it elsewhere.
        const bool texto = EsDeTexto(c) && CursorQueda::TieneTeclado(editor) && !EstaEnManejador();
        const auto porSuCuenta = texto ? std::make_unique<LecturasRechazadas::Refresco>() : nullptr;
        FichaToControles(n);
    }
    if (!avisa || !editor)
        return;
    if (despues)
        InitTimerEdicionRetardada(editor);
    else if (c.tipo != &tipoEnlace || !EsperaUnManejador(*this) || GetFormularioPrincipal()->m_avisando)
        AvisaValor(editor);
    else {
        // A script has chosen it, and types no half names.
        ConManejadores([&] { AvisaValor(editor); });
        VaciaLoDeDebajo();
    }
}

void ZCPVControlFormulario::RecuerdaLoDeDebajo()
{
    Puerta([this] {
        for (const QPointer<ZEditorMaestro>& enlace : GetFormularioPrincipal()->GetEnlaces())
            if (enlace)
                enlace->RecuerdaDonde();
    });
}

void ZCPVControlFormulario::VaciaLoDeDebajo()
{
    const QList<QPointer<ZEditorMaestro>> enlaces = GetFormularioPrincipal()->GetEnlaces();
    // With a town goes its street.
    bool alguno = true;
    for (int i = 0; alguno && i < enlaces.size(); ++i) {
        alguno = false;
        for (const QPointer<ZEditorMaestro>& enlace : enlaces)
            if (enlace)
                Puerta([&, &suyo = *enlace] { alguno |= suyo.VaciaSiNoEsta(); });
    }
}

void ZCPVControlFormulario::AvisaValor(QWidget* editor)
{
    AvisaYAnota(sgValueChanged, editor, [&] { emit signalPVC(sgValueChanged, editor); });
}

void ZCPVControlFormulario::EmiteEvento(EMISignalEventoConnect signal, QWidget* widget, QEvent* evento, bool* acepta)
{
    // Who then stores the record leaves it, and nobody twice. A button, or a box with its tick, has been left by then.
    if (signal == sgPierdeFoco && GetFormularioPrincipal()->m_preguntando && !qobject_cast<QAbstractButton*>(widget))
        return;
    const auto emite = [&] { ZCPVControl::EmiteEvento(signal, widget, evento, acepta); };
    signal == sgPierdeFoco ? AvisaYAnota(signal, widget, emite) : emite();
}

void ZCPVControlFormulario::AvisaYAnota(EMISignalEventoConnect signal, QWidget* editor,
                                        const std::function<void()>& emite)
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    if (principal->m_avisando)
        return emite();
    ZCFicha* ficha = principal->GetFicha();
    const QByteArray antes = ficha ? ficha->GetRegistro()->GetBuffer() : QByteArray();
    const zdir dir = principal->GetDir();
    std::shared_ptr<const ZCRegistro::Usados> usados;
    {
        const QScopedValueRollback<bool> marca(principal->m_avisando, true);
        usados = GetUsados(ficha, emite);
    }
    // Nobody else has a new record.
    if (usados && dir && dir == principal->GetDir())
        principal->m_calculado.Anota(antes, *principal->GetFicha()->GetRegistro(), {editor, signal, {}, usados});
}

void ZCPVControlFormulario::AlMezclar(const std::function<void()>& mezcla)
{
    m_calculado.AlMezclar(*GetFicha(), mezcla, [this, dir = GetDir()](const LoCalculado::Aviso& aviso) {
        LlenaControles(Llenado::MenosLoTecleado); // scripts read them
        QWidget* w = aviso.editor;
        while (w && !qobject_cast<ZCPVControlFormulario*>(w))
            w = w->parentWidget();
        const QScopedValueRollback<bool> marca(m_avisando, true);
        bool acepta = true; // he has left it
        if (auto* formulario = static_cast<ZCPVControlFormulario*>(w))
            formulario->ConManejadores([&] { emit formulario->signalPVC(aviso.signal, aviso.editor, &acepta); });
        return GetDir() == dir;
    });
}

void ZCPVControlFormulario::InitTimerEdicionRetardada(QWidget* editor)
{
    if (m_edicionPendiente != editor) {
        const QPointer<QWidget> sigue(editor);
        AvisaEdicionPendiente();
        if (!sigue)
            return;
    }
    m_edicionPendiente = editor;
    if (!m_timerEdicion) {
        m_timerEdicion = new QTimer(this);
        m_timerEdicion->setSingleShot(true);
        connect(m_timerEdicion, &QTimer::timeout, this, [this] {
            // None runs while another one asks something.
            EsperaUnManejador(*this) ? m_timerEdicion->start() : onTimerEdicionRetardada();
        });
    }
    m_timerEdicion->start(esperaValueChanged);
}

void ZCPVControlFormulario::onTimerEdicionRetardada()
{
    m_timerEdicion->stop();
    QWidget* editor = m_edicionPendiente;
    m_edicionPendiente = nullptr;
    if (editor)
        AvisaValor(editor);
}

void ZCPVControlFormulario::AvisaEdicionPendiente()
{
    if (m_timerEdicion && m_timerEdicion->isActive())
        onTimerEdicionRetardada();
    RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->AvisaEdicionPendiente(); });
}

void ZCPVControlFormulario::OlvidaPendiente()
{
    for (QTimer* reloj : {m_timerEdicion, m_timerTexto})
        if (reloj)
            reloj->stop();
    m_edicionPendiente = m_textoPendiente = nullptr;
    RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->OlvidaPendiente(); });
}

void ZCPVControlFormulario::onControlEdit_TextEdited(const QString&) { Edita(true, true); }
void ZCPVControlFormulario::onControlEditMaestro_ValueChanged() { Edita(true, true); }
void ZCPVControlFormulario::onControlEditDataCatcher_ValueChanged() { Edita(true, true); }
void ZCPVControlFormulario::onControlCheck_StateChanged(int) { Edita(true, false); }
void ZCPVControlFormulario::onControlSwitch_Clicked(bool) { Edita(true, false); }
void ZCPVControlFormulario::onControlObjetoDibujo_ImageChanged() { Edita(true, false); }
void ZCPVControlFormulario::onControlCalendario_DateChanged(const QDate&) { Edita(true, true); }
void ZCPVControlFormulario::onControlComboBox_CurrentIndexChanged(int) { Edita(false, false); }
void ZCPVControlFormulario::onControlListBox_CurrentRowChanged(int) { Edita(false, false); }
void ZCPVControlFormulario::onControlSlider_ValueChanged(int) { Edita(true, true); }
void ZCPVControlFormulario::onControlDoubleSpinBox_ValueChanged(double) { Edita(true, true); }
void ZCPVControlFormulario::onDateTimeChanged(const QDateTime&) { Edita(true, true); }
void ZCPVControlFormulario::onDateChanged(const QDate&) { Edita(true, true); }
void ZCPVControlFormulario::onTimeChanged(const QTime&) { Edita(true, true); }

void ZCPVControlFormulario::onControlTextBox_TextChanged()
{
    constexpr int largo = 10000, pausa = 100;
    auto* caja = qobject_cast<ZTextEdit*>(sender());
    if (m_llenando || !caja || caja->document()->characterCount() <= largo) {
        Edita(true, true);
        return;
    }
    if (m_textoPendiente != caja)
        TomaTextoPendiente();
    m_textoPendiente = caja;
    if (!m_timerTexto) {
        m_timerTexto = new QTimer(this);
        m_timerTexto->setSingleShot(true);
        connect(m_timerTexto, &QTimer::timeout, this, &ZCPVControlFormulario::TomaTextoPendiente);
    }
    m_timerTexto->start(pausa);
}

void ZCPVControlFormulario::TomaTextoPendiente()
{
    QWidget* caja = m_textoPendiente;
    m_textoPendiente = nullptr;
    if (!caja)
        return;
    m_timerTexto->stop();
    Edita(caja, true, true);
}

void ZCPVControlFormulario::AntesDelManejador()
{
    TomaTextoPendiente();
    RecorreFormularios([](ZCPVControlFormulario* hijo) { hijo->TomaTextoPendiente(); });
}

void ZCPVControlFormulario::onControlRadio_Clicked(bool bChecked)
{
    // One of them is always on: a second click does not put it out.
    auto* boton = qobject_cast<QAbstractButton*>(sender());
    if (boton && !bChecked)
        boton->setChecked(true);
    else
        Edita(true, false);
}

void ZCPVControlFormulario::AntesDelEvento(QWidget* widget, QEvent* evento)
{
    const int tecla = evento->type() == QEvent::KeyPress ? static_cast<QKeyEvent*>(evento)->key() : 0;
    const bool sale = evento->type() == QEvent::FocusOut && HaSalido(evento);
    if (!sale && tecla != Qt::Key_Return && tecla != Qt::Key_Enter)
        return;
    // Handlers see what was typed, and who leaves a field what became of it: a date in its usual form, a name in full.
    const QPointer<QWidget> sigue(widget);
    if (auto* maestro = qobject_cast<ZEditorMaestro*>(widget))
        maestro->onEditingFinished();
    // A date is read when the keyboard leaves it, which is later.
    const int n = qobject_cast<QAbstractSpinBox*>(sigue) ? GetControlNumber(widget) : -1;
    ControlDeFormulario* c = n < 0 ? nullptr : &m_controles[size_t(n)];
    if (c && c->mostrado.isValid() && c->tipo->muestra(*c) != c->mostrado)
        Edita(widget, true, false);
    // It may have been emptied before, of which the record has made a 0. That is shown once nothing is left to correct.
    else if (c && c->mostrado.isValid() && !DejaPorCorregir(*c))
        c->lleno = c->lleno && c->mostrado.toString().isEmpty() == c->valor.toString().isEmpty();
    if (sale)
        AvisaEdicionPendiente();
    if (sale && !m_llenando) // else it is being destroyed
        VaciaLoDeDebajo();
    if (sigue && !qobject_cast<QAbstractButton*>(widget) && (sale || qobject_cast<QAbstractSpinBox*>(widget)))
        FichaToControles();
    if (sale && sigue)
        ZCTecleado::MuestraMotivo(widget);
}

bool ZCPVControlFormulario::EsSalida(QWidget* widget) const
{
    const int n = GetControlNumber(widget);
    const int comando = n < 0 ? -1 : int(GetComandoControl(m_controles[size_t(n)].objeto));
    return n >= 0 && GetTipoControl(m_controles[size_t(n)].objeto) == ctBoton &&
           (comando == cmdCancelar || comando == cmdCancelarControlado || comando == cmdDeshacer ||
            comando == cmdDeshacerControlado || widget->property(propiedadEscape).toBool());
}
