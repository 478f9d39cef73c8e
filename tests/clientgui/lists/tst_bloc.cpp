/*
 * Drives a record-by-record view of articles through its embedded form and checks what is shown,
 * saved, refused or discarded on moving between records or closing. Before a test, init shows a
 * new view on the first article and takes its form; the test then types, moves on and compares the
 * screen with the stored data. That data is read through m_otro, a second session that can also
 * lock a record to make a save fail. Messages gather in m_mensajes, and a test that provokes them
 * must empty the list before it ends. Modal questions are answered by timers started beforehand.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/containers/ZCPVControlBlocFormularios.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Subcontrol.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QAbstractButton>
#include <QAction>
#include <QLineEdit>
#include <QMessageBox>
#include <QTimer>

/// Articles one by one in their form, with a real server.
class tst_bloc : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    // A message no test has taken out of the list counts as a failure here, so an unexpected
    // complaint can't pass unnoticed.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void unaSendaPasaPorElFormulario();
    void loDeUnaFichaNoSeQuitaDeLaVista();
    void sePasanLasFichas();
    void loTecleadoSeGuardaAlPasar();
    void loTecleadoReemplazaElValor();
    void loQueNoSePuedeGuardarSeQueda();
    void loQueElServidorRechazaSePuedeDejar();
    void enUnaListaVaciaEmpiezaUnaNueva();
    void conBloqueoSePreguntaUnaVez();
    void cadaFichaTieneSusPaginas_data();
    void cadaFichaTieneSusPaginas();

    // It takes arguments, so Qt Test doesn't run it as a test although it stands among the private
    // slots.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Replaces the whole name as a person would, with key strokes. The control may be the line
    // edit itself or hold one inside, so both are tried. Select and Delete come first, so an empty
    // nombre leaves the field blank. A failed QVERIFY leaves only this helper, and the caller goes
    // on.
    void Escribe(const QString& nombre)
    {
        auto* editor = qobject_cast<QLineEdit*>(m_formulario->GetControl("NAME"));
        if (!editor)
            editor = m_formulario->GetControl("NAME")->findChild<QLineEdit*>();
        QVERIFY(editor);
        editor->setFocus();
        editor->selectAll();
        QTest::keyClick(editor, Qt::Key_Delete);
        QTest::keyClicks(editor, nombre);
    }
    // Reads through the other session and not from the form, so it gives what has been saved and
    // not what is still being typed.
    QString Nombre(int posicion) { return m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, posicion)).Texto("NAME"); }

    // These go null by themselves when the widget is destroyed, so a view that has been replaced
    // leaves no dangling pointer.
    QPointer<ZCPVControlBlocFormularios> m_vista;
    QPointer<ZCPVControlFormulario> m_formulario;
};

void tst_bloc::initTestCase()
{
    // An empty string means that all has started; otherwise it is the reason, which the failure
    // then shows.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_bloc::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlBlocFormularios>(moBlocFormularios, "REVISAR", "ARTICULOS", "ID");
    QVERIFY(m_vista);
    m_formulario = qobject_cast<ZCPVControlFormulario*>(m_vista->form());
    QVERIFY(m_formulario);
    m_ventana->resize(760, 620);
}

void tst_bloc::unaSendaPasaPorElFormulario()
{
    QVERIFY(m_formulario->GetControl("NAME"));
    // In a path the part before the dot names the form inside the view and the rest a control of
    // that form. Both ways must lead to the same object, not to an equal one.
    QCOMPARE(m_vista->GetControl("ARTICULO.NAME"), m_formulario->GetControl("NAME"));
    QCOMPARE(m_vista->GetControlPVC("ARTICULO.MOVIMIENTOS"), m_formulario->GetControlPVC("MOVIMIENTOS"));
    QCOMPARE(m_vista->GetControlPVC("ARTICULO"), m_formulario);
}

/// It would go on counting for her.
void tst_bloc::loDeUnaFichaNoSeQuitaDeLaVista()
{
    const auto seQuita = [](ZCPVControl* lista) {
        const QList<QAction*> menu = lista->GetWidgetMain()->actions();
        return std::any_of(menu.cbegin(), menu.cend(), [](const QAction* entrada) {
            // The mnemonic mark can stand anywhere in the text, so it goes before the comparison.
            // text() returns a copy, and the action keeps its own.
            return entrada->isVisible() && entrada->text().remove('&').startsWith("Quitar de la lista");
        });
    };
    ZCPVControl* suyos = m_formulario->GetControlPVC(QString("MOVIMIENTOS"));
    // The menu must have entries at all, or the missing one would prove nothing.
    QVERIFY(!suyos->GetWidgetMain()->actions().isEmpty() && !seQuita(suyos));
    // The counterpart: the same kind of records in a list of their own do offer the entry.
    QVERIFY(seQuita(Muestra<ZCPVControl>(moRejilla, "MOVIMIENTOS_DEL_ARTICULO", "MOVIMIENTOS", "ID")));
}

void tst_bloc::sePasanLasFichas()
{
    QCOMPARE(m_vista->currentSelect(), 0);
    QCOMPARE(m_formulario->GetDir(), m_vista->GetDirActual());
    m_vista->nextCurrentSelect();
    QCOMPARE(m_vista->currentSelect(), 1);
    QCOMPARE(m_formulario->GetDir(), m_vista->GetLista()->GetTabladir().at(1));
    Foto(m_ventana.get(), "bloc");
    // Removing the record on screen must take the form to the one that is now current; with none
    // left, its address is 0.
    const zdir quitada = m_vista->GetDirActual();
    m_vista->RemoveDir(quitada);
    QVERIFY(m_formulario->GetDir() != quitada);
    QCOMPARE(m_formulario->GetDir(), m_vista->GetDirActual());
    m_vista->clear();
    QCOMPARE(m_formulario->GetDir(), 0U);
}

void tst_bloc::loTecleadoSeGuardaAlPasar()
{
    Escribe("Cafetera de siempre");
    m_vista->nextCurrentSelect();
    QCOMPARE(m_vista->currentSelect(), 1);
    QCOMPARE(Nombre(0), QString("Cafetera de siempre"));
}

/// In each article to which people go on. Escape asks, and takes a slip back.
void tst_bloc::loTecleadoReemplazaElValor()
{
    QWidget* minimo = m_formulario->GetControl("MINIMO");
    QWindow* ventana = m_ventana->windowHandle();
    minimo->setFocus(Qt::TabFocusReason);
    // The keys go to the window and not to the control, so they land wherever the focus is. That
    // is what the test is about: after moving on, 3 and 0 must give exactly 30 without anybody
    // clicking or selecting again.
    QTest::keyClick(ventana, Qt::Key_9);
    m_vista->nextCurrentSelect();
    QTest::keyClick(ventana, Qt::Key_3);
    QTest::keyClick(ventana, Qt::Key_0);
    QCOMPARE(minimo->property("text").toString(), QString("30"));
    // The 30 is typed but not yet saved, so the server still has the value to which Escape must
    // return.
    const ZCDecimal antes = m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 1)).Numero("MINIMO");
    int preguntas = 0;
    QTimer persona;
    // The question holds up keyClick until somebody answers it, so the answer must come from a
    // timer that runs meanwhile. Ticks without a message box do nothing.
    connect(&persona, &QTimer::timeout, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            ++preguntas;
            pregunta->button(QMessageBox::No)->click();
        }
    });
    persona.start(5);
    QTest::keyClick(ventana, Qt::Key_Escape);
    QCOMPARE(preguntas, 1);
    QCOMPARE(minimo->property("text").toString(), antes.toString());
    QVERIFY(m_vista->isVisible() && !m_formulario->HaCambiadoFicha());
    // After Escape the value must be ready to be replaced again: 7 gives 7, not the old number
    // with a 7 added.
    QTest::keyClick(ventana, Qt::Key_7);
    QCOMPARE(minimo->property("text").toString(), QString("7"));
    m_vista->nextCurrentSelect();
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 1)).Numero("MINIMO"), ZCDecimal(7));
}

void tst_bloc::loQueNoSePuedeGuardarSeQueda()
{
    // Somebody else has it.
    Ficha suya = m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 0));
    // The lock lasts until Confirma. Until then the save fails, and the view must stay on record 0
    // with the text still pending.
    m_otro->Bloquea(suya);
    Escribe("A medias");
    m_vista->nextCurrentSelect();
    QCOMPARE(m_vista->currentSelect(), 0);
    QVERIFY(m_formulario->HaCambiadoFicha());
    QVERIFY(!m_mensajes.isEmpty());
    m_mensajes.clear();
    m_otro->Confirma();
    // The same text goes through now without being typed again, so the failed attempt has lost
    // nothing.
    m_vista->nextCurrentSelect();
    QCOMPARE(m_vista->currentSelect(), 1);
    QCOMPARE(Nombre(0), QString("A medias"));
    // Nor what its button would refuse.
    const QString antes = Nombre(1);
    Escribe(QString());
    m_vista->nextCurrentSelect();
    QCOMPARE(m_vista->currentSelect(), 1);
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.takeFirst().contains("nombre"), "the sentence of the button");
    QCOMPARE(Nombre(1), antes);
    // Who closes it gives that up, if he wants to.
    for (const auto respuesta : {QMessageBox::No, QMessageBox::Yes}) {
        // No comes first because after Yes nothing is left to ask about. The timer belongs to one
        // round, so the answer of the first can't reach the second.
        QTimer contesta;
        connect(&contesta, &QTimer::timeout, this, [respuesta] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                pregunta->button(respuesta)->click();
        });
        contesta.start(5);
        QCOMPARE(m_vista->PuedeCerrarse(), respuesta == QMessageBox::Yes);
        // Trying to close attempts the save again, so the refusal comes in both rounds and is
        // taken out each time.
        QVERIFY(m_mensajes.takeFirst().contains("nombre"));
    }
    QVERIFY(!m_formulario->HayPorGuardar());
    QCOMPARE(Nombre(1), antes);
}

/// It would hold the window for ever.
void tst_bloc::loQueElServidorRechazaSePuedeDejar()
{
    Ficha suya = m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 0));
    const QString antes = Nombre(0);
    // Held through both rounds, so the save fails each time. No must keep the window and the
    // pending text; Yes must let go of both.
    m_otro->Bloquea(suya);
    Escribe("Sin sitio");
    for (const auto respuesta : {QMessageBox::No, QMessageBox::Yes}) {
        int preguntas = 0;
        QTimer contesta;
        connect(&contesta, &QTimer::timeout, this, [&] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
                ++preguntas;
                pregunta->button(respuesta)->click();
            }
        });
        contesta.start(5);
        QCOMPARE(m_vista->PuedeCerrarse(), respuesta == QMessageBox::Yes);
        QCOMPARE(preguntas, 1);
        QCOMPARE(m_formulario->HayPorGuardar(), respuesta == QMessageBox::No);
        QCOMPARE(m_mensajes.size(), 1); // what the server says
        m_mensajes.clear();
    }
    // The lock ends before the name is read again; the text given up must not have reached the
    // server.
    m_otro->Confirma();
    QCOMPARE(Nombre(0), antes);
}

/// With its initial contents, as everywhere else.
void tst_bloc::enUnaListaVaciaEmpiezaUnaNueva()
{
    // Replaces the view that init has just shown. It passes nullptr where init passes the field
    // ID, and the form is left with a new record instead of an article.
    m_vista = Muestra<ZCPVControlBlocFormularios>(moBlocFormularios, "REVISAR", "ARTICULOS", nullptr);
    QVERIFY(m_vista);
    m_formulario = qobject_cast<ZCPVControlFormulario*>(m_vista->form());
    const auto nueva = m_cliente->NuevaFicha("ARTICULOS");
    nueva->InitContenidos();
    // Without initial contents, two blank records would be equal and the comparison below would
    // prove nothing.
    QVERIFY(!nueva->GetRegistro()->IsEmpty());
    QCOMPARE(m_formulario->GetFicha()->GetRegistro()->GetBuffer(), nueva->GetRegistro()->GetBuffer());
    // Initial contents don't count as typed, so leaving the new record untouched isn't a change.
    QVERIFY(!m_formulario->SeHaTecleado());
}

void tst_bloc::conBloqueoSePreguntaUnaVez()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    caja->GetObjeto(moFormulario, QLatin1String("ARTICULO"))->SetEstilos(eoBloqueoDuro);
    ZCMapObjeto* bloc = caja->GetObjeto(moBlocFormularios, QLatin1String("REVISAR"));
    // The 0 is the round without a question, in blocAcepta. Yes and 0 save and move on, No moves
    // on without saving, and Cancel stays on record 0 with the text pending.
    for (const int respuesta : {int(QMessageBox::Yes), int(QMessageBox::No), int(QMessageBox::Cancel), 0}) {
        SetCambioEnFichaBlocFormularios(bloc, respuesta ? blocPregunta : blocAcepta);
        // Called by hand in each round so that the view is built after the mode has been set, and
        // starts again on record 0 with no messages.
        init();
        const QString antes = Nombre(0);
        // A different text per round: Yes stores "Respuesta 16384", which is then the old name for
        // the No round and can't be mistaken for its new one.
        const QString nuevo = "Respuesta " + QString::number(respuesta);
        Escribe(nuevo);
        int preguntas = 0;
        QTimer contesta;
        connect(&contesta, &QTimer::timeout, this, [&] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(qApp->activeModalWidget())) {
                ++preguntas;
                // In the round with 0 no question is expected. Should one come, No closes it, and
                // the count below fails instead of the test hanging.
                pregunta->button(QMessageBox::StandardButton(respuesta ? respuesta : int(QMessageBox::No)))->click();
            }
        });
        contesta.start(5);
        m_vista->nextCurrentSelect();
        QCOMPARE(preguntas, respuesta ? 1 : 0);
        const bool sigue = respuesta == QMessageBox::Cancel;
        QCOMPARE(m_vista->currentSelect(), sigue ? 0 : 1);
        QCOMPARE(m_formulario->HayPorGuardar(), sigue);
        QCOMPARE(Nombre(0), sigue || respuesta == QMessageBox::No ? antes : nuevo);
        // After Cancel the text is still pending; it is dropped so that the next round starts with
        // nothing to save.
        if (sigue)
            m_formulario->DescartaCambios();
    }
}

void tst_bloc::cadaFichaTieneSusPaginas_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("tabs") << int(ctSeparadorDeFormularios);
    QTest::newRow("box") << int(ctCajaDeFormularios);
    QTest::newRow("stack") << int(ctPilaDeFormularios);
    QTest::newRow("splitter") << int(ctSplitter);
}

/// In a block as when it is opened alone. What a script has added stays.
void tst_bloc::cadaFichaTieneSusPaginas()
{
    QFETCH(int, tipo);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // The type goes into the identifier, so the objects of one row don't clash with those of
    // another in the same box.
    const QByteArray id = "PAGINAS" + QByteArray::number(tipo);
    Formulario fuera(caja, id.constData(), "Páginas", "ARTICULOS", "LOGO", 500, 300);
    ZCMapObjeto* paginas = fuera.Objeto()->NewObjeto(moControl);
    SetTipoControl(paginas, EMITipoControl(tipo));
    paginas->SetIdentificadorOnly(Id("PAGINAS"), true);
    SetRectControl(paginas, {0, 0, 500, 260});
    // Pages 0 and 2 exclude each other by the first letter of the name; 1 and 3 have no condition.
    // For "Cafetera" the pages are 0, 1 and 3, and for "Mesa" 1, 2 and 3.
    const char* const condiciones[] = {"left(#NAME,1)=\"C\"", "", "left(#NAME,1)!\"C\"", ""};
    for (int i = 0; i < 4; ++i) {
        const QByteArray suya = id + '_' + QByteArray::number(i);
        Formulario pagina(caja, suya.constData(), suya.constData(), "ARTICULOS", "LOGO", 480, 60);
        pagina.Columna(8, 8, 80, 200);
        pagina.Campo("#NAME");
        ZCMapObjeto* sub = Nuevo(paginas, moSubcontrol, suya.constData(), suya.constData());
        SetFormularioSubcontrol(sub, pagina.Objeto()->GetFullID());
        SetCondicionVisibleSubcontrol(sub, Formula(condiciones[i]));
    }
    ZCMapObjeto* bloc = Nuevo(caja, moBlocFormularios, id.constData(), "Bloc", Busca(caja, moTabla, "ARTICULOS"));
    SetFormularioBlocFormularios(bloc, fuera.Objeto()->GetFullID());

    // One entry per page, in order, with its name and the text of its first line edit. Comparing
    // two lists thus checks which pages there are, their order and the record they show. The walk
    // ends at the first null page.
    const auto titulos = [](const ZCPVControlFormulario& formulario) {
        QStringList suyos;
        for (int i = 0; const QWidget* pagina = formulario.GetSubFormulario(0, i); ++i) {
            const auto* nombre = pagina->findChild<QLineEdit*>();
            suyos << pagina->objectName() + ' ' + (nombre ? nombre->text() : QString());
        }
        return suyos;
    };
    m_vista = Muestra<ZCPVControlBlocFormularios>(moBlocFormularios, id.constData(), "ARTICULOS", "ID");
    m_formulario = qobject_cast<ZCPVControlFormulario*>(m_vista->form());
    QSet<int> cuantas;
    for (int i = 0; i < m_vista->listSize(); ++i) {
        m_vista->setCurrentSelect(i);
        // The same article opened outside the block serves as the model; the block must show the
        // same pages after any move.
        auto* sola = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("ARTICULOS"));
        QVERIFY(sola->GetClientFicha()->Leer(m_vista->GetDirActual()));
        sola->InitObjetoMain(fuera.Objeto());
        const std::unique_ptr<ZCPVControl> aparte(ZCPVControl::CrearPVC(sola, false, nullptr, nullptr));
        QCOMPARE(titulos(*m_formulario), titulos(*static_cast<ZCPVControlFormulario*>(aparte.get())));
        // The last digit of the name is the page number: 0 for names with C, 1 for the others.
        cuantas << m_formulario->GetSubFormulario(0, 0)->objectName().right(1).toInt();
    }
    // Both kinds of article must have come up, or the pages would never have had to change.
    QCOMPARE(cuantas, (QSet<int>{0, 1}));

    m_vista->setCurrentSelect(0);
    const QStringList antes = titulos(*m_formulario);
    const QString otra = "ribera.zca/" + id + "_1";
    QWidget* control = m_formulario->GetControl(QString("PAGINAS"));
    // invokeMethod returns false when no method has that signature, so the form with a title is
    // tried only if the short one doesn't exist, and just one page is added.
    QVERIFY(QMetaObject::invokeMethod(control, "addForm", Q_ARG(QString, otra)) ||
            QMetaObject::invokeMethod(control, "addForm", Q_ARG(QString, otra), Q_ARG(QString, "Otra")));
    // A full round through the articles and back, so that pages have come and gone before looking
    // whether the added one is still there, after the original ones.
    for (int i = 1; i < m_vista->listSize(); ++i)
        m_vista->setCurrentSelect(i);
    m_vista->setCurrentSelect(0);
    QCOMPARE(titulos(*m_formulario).mid(0, antes.size()), antes);
    QCOMPARE(titulos(*m_formulario).size(), antes.size() + 1);
}

// The class with Q_OBJECT lives in a .cpp, so its .moc must be included after it.
QTEST_MAIN(tst_bloc)
#include "tst_bloc.moc"
