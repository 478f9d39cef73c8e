/*
 * Clicks on labels, gaps and titles in the forms of the ribera solution, and checks which field
 * then has the keyboard or takes the typed letters. Clic sends the press to the window, so Qt
 * chooses the receiver as it does for a real mouse, and TieneTeclado looks at the result. The
 * tests wait for the window to be active before they click, since only an active window has the
 * keyboard. The last two tests alter the form CLIENTE in the loaded box before they open it.
 */
#include "tests/clientgui/forms/BancoFormularios.h"

#include "core/kinds/EventoConnect.h"
#include "examples/ribera/Piezas.h"

#include <QTabBar>
#include <QTabWidget>

/// What people type goes where they have clicked, also when that was a label, or a little beside the field.
class tst_clics_formulario : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaRotuloLlevaASuCampo_data();
    void cadaRotuloLlevaASuCampo();
    void soloCambiaElPulsado_data();
    void soloCambiaElPulsado();
    void quienEscribeUnaLineaSigue();
    // Stays behind the tests that need CLIENTE as it was: Qt runs the slots in the order of their
    // declaration, and nothing here takes the added handler away again.
    void elManejadorElige();
    void unTituloLlevaASuPagina_data();
    void unTituloLlevaASuPagina();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // The place counts from the corner of the widget and may lie outside it; the click then falls
    // on whatever the window has there.
    static void Clic(const QWidget* widget, const QPoint& lugar)
    {
        QTest::mouseClick(widget->window()->windowHandle(), Qt::LeftButton, {}, widget->mapTo(widget->window(), lugar));
    }
    // A field can be made of several widgets, with the keyboard in an inner one, so descendants
    // count too.
    static bool TieneTeclado(const QWidget* campo)
    {
        return campo->hasFocus() || campo->isAncestorOf(QApplication::focusWidget());
    }
};

void tst_clics_formulario::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_clics_formulario::cadaRotuloLlevaASuCampo_data()
{
    // The tag of each row is also the name of the form to open, so it must match one in the
    // solution.
    QTest::addColumn<QByteArray>("tabla");
    QTest::newRow("CLIENTE") << QByteArray("CLIENTES"); // with pages
    QTest::newRow("ARTICULO") << QByteArray("ARTICULOS");
    QTest::newRow("FACTURA") << QByteArray("FACTURAS"); // with labels above
    QTest::newRow("MOVIMIENTO") << QByteArray("MOVIMIENTOS");
}

void tst_clics_formulario::cadaRotuloLlevaASuCampo()
{
    QFETCH(QByteArray, tabla);
    const auto dialogo = Abre(QTest::currentDataTag(), tabla.constData(), 1);
    QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo.get()));
    QMap<const ZCPVControlFormulario*, int> probados;
    // Finds only the forms inside, that is the pages, so the main form is added by hand.
    QList<ZCPVControlFormulario*> formularios = m_formulario->findChildren<ZCPVControlFormulario*>();
    formularios.append(m_formulario);
    for (const ZCPVControlFormulario* f : qAsConst(formularios)) {
        // Brings the page of this form to the front; otherwise the clicks would land on the page
        // that covers it.
        for (auto* paginas : m_formulario->findChildren<QTabWidget*>())
            if (paginas->isAncestorOf(f))
                paginas->setCurrentWidget(const_cast<ZCPVControlFormulario*>(f));
        // The field of a label is the first control of the same form that can be written, is
        // enabled, and has contents beginning with the field of the label. A label for #FORMA_PAGO
        // thus also finds a control that shows #FORMA_PAGO.NAME. Without one the result is the end
        // of the list, and the label is passed over.
        const auto delCampo = [f](const ZCMapObjeto* rotulo) {
            const auto& todos = f->GetControles();
            return std::find_if(todos.begin(), todos.end(), [&](const ControlDeFormulario& c) {
                return c.tipo && c.tipo->escribe && c.widget->isEnabled() &&
                       GetFormulaContenidoControl(c.objeto).GetTexto().startsWith(GetCampoControl(rotulo).GetTexto());
            });
        };
        for (const ControlDeFormulario& c : f->GetControles()) {
            if (GetTipoControl(c.objeto) != ctNombreDeCampo || delCampo(c.objeto) == f->GetControles().end())
                continue;
            QWidget* campo = delCampo(c.objeto)->widget;
            for (QWidget* pulsado : {c.widget.data(), campo}) {
                // Puts the keyboard back at the start, so that the click on the field cannot pass
                // just because the one on its label has already led there.
                m_formulario->setFocusToFirst();
                // On the label, and three pixels below the field.
                Clic(pulsado, {4, pulsado == campo ? campo->height() + 2 : pulsado->height() / 2});
                QVERIFY2(TieneTeclado(campo), c.objeto->GetIdentificador().GetID().constData());
            }
            ++probados[f];
        }
    }
    // Guards against a test that passes because every label was skipped. Only in CLIENTES does a
    // page, exactly one, have labels that count.
    QVERIFY(probados.value(m_formulario) > 4);
    QCOMPARE(probados.size(), tabla == "CLIENTES" ? 2 : 1);
}

void tst_clics_formulario::soloCambiaElPulsado_data()
{
    // The last column lists what has changed, as identifier=value. It is empty where the letters
    // must not arrive in any field, not even in the one that had the keyboard before.
    QTest::addColumn<QString>("control");
    QTest::addColumn<QPoint>("fuera"); // so many pixels behind its lower right corner, or in the middle
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("cambia");
    QTest::newRow("label") << "N_TELEFONO" << QPoint() << "94"
                           << "TELEFONO=94";
    QTest::newRow("below") << "TELEFONO" << QPoint(-9, 3) << "94"
                           << "TELEFONO=94";
    QTest::newRow("beside") << "TELEFONO" << QPoint(3, -9) << "94"
                            << "TELEFONO=94";
    QTest::newRow("label of a choice") << "N_TIPO" << QPoint() << "h"
                                       << "TIPO=2";
    QTest::newRow("label of what cannot be written") << "N_PROVINCIA" << QPoint() << "94"
                                                     << "";
    // At 40 pixels the click is too far away to mean the field, so the letters stay with the name,
    // whose marked text they replace.
    QTest::newRow("ground") << "TELEFONO" << QPoint(40, -9) << "94"
                            << "NAME=94";
}

void tst_clics_formulario::soloCambiaElPulsado()
{
    QFETCH(QString, control);
    QFETCH(QPoint, fuera);
    QFETCH(QString, texto);
    QFETCH(QString, cambia);
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo.get()));
    // One text for each control that can be written, such as TELEFONO=94, so that two states of
    // the form can be compared as lists.
    const auto valores = [this] {
        QStringList todos;
        for (const ControlDeFormulario& c : m_formulario->GetControles())
            if (c.tipo && c.tipo->escribe)
                todos << c.objeto->GetIdentificador().GetTexto() + '=' + c.tipo->muestra(c).toString();
        return todos;
    };
    const QStringList antes = valores();
    const QWidget* widget = m_formulario->GetControl(control);
    // Each letter has a click before it. If the second click marked the text again, the 4 would
    // replace the 9 and leave TELEFONO=4 in place of 94.
    for (const QChar letra : texto) { // the second time people go on
        Clic(widget, fuera.isNull() ? widget->rect().center() : widget->rect().bottomRight() + fuera);
        QTest::keyClick(dialogo->windowHandle(), letra.toLatin1());
    }
    // Takes out each text that was already there before, which leaves the changed fields with
    // their new values.
    QStringList cambiados = valores();
    for (const QString& valor : antes)
        cambiados.removeOne(valor);
    QCOMPARE(cambiados.join(' '), cambia);
}

/// Where nothing can be written, Return would close the form in the midst of a line.
void tst_clics_formulario::quienEscribeUnaLineaSigue()
{
    // Another client stores and confirms the invoice first, so that the form can then read it by
    // its number.
    Ficha factura = m_otro->Nueva("FACTURAS");
    m_otro->Agrega(factura.Pon("CLIENTE", 1).Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P"));
    m_otro->Confirma();
    const auto dialogo = Abre("FACTURA", "FACTURAS", factura.GetRegistro().GetDir());
    QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo.get()));
    Pulsa("LINEA_NUEVA");
    const QWidget* lineas = m_formulario->GetControl("LINEAS");
    QTRY_VERIFY(lineas->isAncestorOf(QApplication::focusWidget()));
    for (const char* rotulo : {"N_TOTAL", "N_COBROS"}) {
        Clic(m_formulario->GetControl(rotulo), {4, 4});
        QVERIFY2(lineas->isAncestorOf(QApplication::focusWidget()), rotulo);
    }
    Clic(m_formulario->GetControl("OBSERVACIONES"), {40, -3}); // the ground above it
    QVERIFY(lineas->isAncestorOf(QApplication::focusWidget()));
    // The counterpart: this label has a field that can be written, so here the keyboard does leave
    // the line.
    Clic(m_formulario->GetControl("N_OBSERVACIONES"), {4, 4});
    QVERIFY(TieneTeclado(m_formulario->GetControl("OBSERVACIONES")));
}

/// The solution has made a button of a label.
void tst_clics_formulario::elManejadorElige()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* cliente = caja->GetObjeto(moFormulario, ZCIdentificadorPrimario("CLIENTE"));
    // The handler has a single step, which moves the keyboard to POBLACION; the connection ties it
    // to a press on the label N_TELEFONO.
    ZCMapObjeto* manejador = Nuevo(cliente, moEventoSlot, "A_POBLACION", "");
    PonPasos(manejador, {{ciInterfazSetFocus, {"POBLACION"}, {}}});
    ZCMapObjeto* conexion = cliente->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, "N_TELEFONO");
    SetSignalEventoConnect(conexion, sgRatonPulsado);
    SetIDSlotEventoConnect(conexion, manejador->GetIdentificador());
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo.get()));
    // Without the handler this click would lead to TELEFONO, as the row "label" above shows. The
    // choice of the handler has to win.
    Clic(m_formulario->GetControl("N_TELEFONO"), {4, 4});
    QVERIFY(TieneTeclado(m_formulario->GetControl("POBLACION")));
}

void tst_clics_formulario::unTituloLlevaASuPagina_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("tabs") << int(ctSeparadorDeFormularios);
    QTest::newRow("box") << int(ctCajaDeFormularios);
}

/// To where people were there, or to its first field. The name of the customer is marked, and stays.
void tst_clics_formulario::unTituloLlevaASuPagina()
{
    QFETCH(int, tipo);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* cliente = caja->GetObjeto(moFormulario, ZCIdentificadorPrimario("CLIENTE"));
    // Each row sets the type anew, so it does not matter what the row before has left there.
    SetTipoControl(cliente->GetObjeto(moControl, ZCIdentificadorPrimario("MAS")), EMITipoControl(tipo));
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo.get()));
    QWidget* paginas = m_formulario->GetControl("MAS");
    // Tabs have their bar as a direct child. A box has none, so barra is null and its titles are
    // the buttons directly inside it. Looking only at direct children keeps out what belongs to
    // the pages.
    const auto* barra = paginas->findChild<QTabBar*>(QString(), Qt::FindDirectChildrenOnly);
    const auto titulos = paginas->findChildren<QAbstractButton*>(QString(), Qt::FindDirectChildrenOnly);
    const char* const nombres[] = {"FACTURAS", "PEDIDOS", "REPARTO", "NOTAS"};
    const QString nombre = Control<QLineEdit>("NAME")->text();
    auto* horario = qobject_cast<QLineEdit*>(m_formulario->GetControl(QString("MAS.CLIENTE_REPARTO.HORARIO")));
    QVERIFY(horario);
    // Given a text because an empty field cannot have any marked, and the check in the loop would
    // then prove nothing.
    horario->setText("De 9 a 14");
    QHash<int, QWidget*> donde;
    // Page 2 comes three times, twice in a row, and page 3 twice, so both a return and a click on
    // the title of the page in front are tried.
    for (const int n : {3, 2, 0, 2, 2, 1, 3}) {
        // Coming by Tab marks the whole text of a line edit. An X that went astray would replace
        // the name, which the comparison at the end would notice.
        Control<QWidget>("NAME")->setFocus(Qt::TabFocusReason);
        QWidget* titulo = barra ? paginas->findChild<QTabBar*>() : static_cast<QWidget*>(titulos.at(n));
        Clic(titulo, barra ? barra->tabRect(n).center() : titulo->rect().center());
        HazLoAplazado();
        const QWidget* pagina = m_formulario->GetControl(QString("MAS.CLIENTE_") + nombres[n]);
        QTRY_VERIFY(pagina->isVisible() && TieneTeclado(pagina));
        if (donde.contains(n))
            QCOMPARE(QApplication::focusWidget(), donde.value(n));
        QVERIFY(!horario->hasSelectedText());
        if (n == 2) // with several fields
            QTest::keyClick(dialogo->windowHandle(), Qt::Key_Tab);
        // Remembered after the Tab, so on page 2 it is the second place and not the first field.
        // The next visit must come back to just there.
        donde[n] = QApplication::focusWidget();
        QTest::keyClick(dialogo->windowHandle(), Qt::Key_X);
    }
    QCOMPARE(Control<QLineEdit>("NAME")->text(), nombre);
}

QTEST_MAIN(tst_clics_formulario)
#include "tst_clics_formulario.moc"
