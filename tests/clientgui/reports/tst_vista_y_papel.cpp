/*
 * Opens report previews and holds them against the PDF of the same report, by text, by number of
 * pages and by pictures of the pages. Vista draws a page of the preview at the size of the PDF
 * picture, and SinPareja counts the inked cells of one that have no counterpart in the other.
 * Further tests type a zoom, measure memory per page, change records behind an open preview and
 * refresh one whose server has gone. They share the data that Arranca prepares and the sample
 * report that initTestCase adds, and need both in place first.
 */
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/SeccionInforme.h"
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Impresos.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QComboBox>
#include <QGraphicsItem>
#include <QGraphicsView>
#include <QLineEdit>
#include <QPageSize>
#include <QPrintPreviewWidget>
#include <QSignalSpy>

/// What the preview shows lies on paper at the same place, inside the margins: the preview laid over a picture of the
/// PDF.
class tst_vista_y_papel : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void loQueSeVeEsLoQueSeImprime_data();
    void loQueSeVeEsLoQueSeImprime();
    void enCadaEscritorioElMismoPapel();
    void elZoomTecleadoCuenta();
    void elLogotipoOcupaSitioUnaVez();
    void abiertoTieneLoQueSeGuarda();
    // Has to remain the last test: Qt Test runs them in order of declaration, and this one ends
    // m_ribera without starting it again.
    void sinServidorSoloDiceLoPedido();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // The resolution of the PDF pictures. A pixel is 0.254 mm, which makes the cells of 8 pixels
    // in SinPareja about two millimetres wide.
    static constexpr int dpi = 100;

    /// With every type of control.
    static void CreaMuestrario()
    {
        // A container of its own that inherits from ribera.zca, so the report can use the tables
        // there while that one stays as it is.
        ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
        caja->SetIdentificador("muestrario.zca");
        caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
        ZCMapObjeto* informe = NuevoInforme(caja, "MUESTRARIO", "Muestrario", "ARTICULOS");
        Seccion detalle(informe, secDetalle, 330);
        detalle.Texto("#NAME", 0, 0, 300);
        detalle.Numero("#PRECIO", 320, 0, 100);
        detalle.Parrafo("#NAME+\" \"+#NAME+\" \"+#NAME+\" \"+#NAME+\" \"+#NAME", 0, 30, 200);
        detalle.Dibujo("LOGO", {440, 0, 100, 100});
        detalle.Foto("#FOTO", {560, 0, 120, 120});
        detalle.Codigo("#ID", barCode128, {440, 130, 240, 60});
        // For the controls that are given by type and rectangle. The new object hangs from the
        // detail section, and the caller adds the content.
        const auto control = [&](EMITipoControlInforme tipo, const QRect& sitio) {
            ZCMapObjeto* nuevo = detalle.Objeto()->NewObjeto(moControlInforme);
            SetTipoControlInforme(nuevo, tipo);
            SetXControlInforme(nuevo, sitio.x());
            SetYControlInforme(nuevo, sitio.y());
            SetAnchoControlInforme(nuevo, sitio.width());
            SetAltoControlInforme(nuevo, sitio.height());
            return nuevo;
        };
        SetContenidoControlInforme(control(tciTextoEnriquecido, {220, 30, 200, 60}),
                                   Formula("\"<b>Negrita</b>, <i>cursiva</i> y normal\""));
        SetContenidoControlInforme(control(tciTexto, {220, 100, 200, 20}), Formula("#PRECIO")); // in no chosen font
        // Goes through the figures by their numeric value, which also gives the place: figure 1
        // takes 140 to 250 and figure 2 starts at 280, so 30 stay free between them. The lowest
        // edge is 210 + 90 = 300, within the 330 of the section.
        for (int figura = figLineaHorizontal; figura <= figElipse; ++figura) {
            ZCMapObjeto* dibujada = control(tciFigura, {figura * 140, 210, 110, 90});
            SetTipoDeFiguraControlInforme(dibujada, ETipoDeFigura(figura));
            SetLineaSizeControlInforme(dibujada, 2);
        }
    }
    static QImage Blanca(QSize tamano)
    {
        // A new QImage has undefined contents, so it is filled before anything is drawn or
        // compared.
        QImage imagen(tamano, QImage::Format_RGB32);
        imagen.fill(Qt::white);
        return imagen;
    }
    /// A page of the preview, as large as that of the file.
    static QImage Vista(ZCPVControlPrintPreview* vista, int pagina, QSize tamano)
    {
        QGraphicsScene* escena = vista->findChild<QGraphicsView*>()->scene();
        QList<QGraphicsItem*> hojas = escena->items(Qt::AscendingOrder);
        // Pages are taken by their place in the scene, counted from zero. For a page that is not
        // there value() gives null, and the picture stays white.
        QGraphicsItem* hoja = hojas.value(pagina);
        QImage imagen = Blanca(tamano);
        if (!hoja)
            return imagen;
        // The widget counts its pages from one.
        vista->setCurrentPage(pagina + 1);
        // A hidden item is left out when the scene is rendered.
        hoja->setVisible(true);
        // There is a margin around the paper, for its shadow.
        const qreal borde = -hoja->boundingRect().left();
        QPainter pintor(&imagen);
        // Only the paper is drawn: if the rectangle of the page starts at -20, borde is 20 and
        // each side gives up 20. It is stretched to fill the whole picture, so that a rounding of
        // the size does not shift the contents against the PDF.
        escena->render(&pintor, QRectF(QPointF(), tamano),
                       hoja->mapRectToScene(hoja->boundingRect().adjusted(borde, borde, -borde, -borde)),
                       Qt::IgnoreAspectRatio);
        return imagen;
    }
    /// How much of one picture has nothing near it in the other one, in cells of two millimetres.
    static int SinPareja(const QImage& una, const QImage& otra)
    {
        // Darkness is added up per cell, 255 for a black pixel. A cell has to be explained from
        // 1500 on, about six black pixels, whereas a little more than one, over 300, is enough as
        // its counterpart. The gap between the two keeps differences in the smoothing of letters
        // from counting.
        constexpr int lado = 8, tinta = 1500, rastro = 300;
        const auto mide = [](const QImage& imagen) {
            // One column and one row more than the division gives, for the pixels left over at the
            // edge: a width of 827 gives 103 + 1 = 104 columns.
            QVector<int> celdas((imagen.width() / lado + 1) * (imagen.height() / lado + 1));
            for (int y = 0; y < imagen.height(); ++y)
                for (int x = 0; x < imagen.width(); ++x)
                    celdas[y / lado * (imagen.width() / lado + 1) + x / lado] += 255 - qGray(imagen.pixel(x, y));
            return celdas;
        };
        const QVector<int> a = mide(una), b = mide(otra);
        // The same width serves to index both grids, so the two pictures must have the same size.
        const int ancho = una.width() / lado + 1;
        int solas = 0;
        for (int i = 0; i < a.size(); ++i) {
            if (a.at(i) < tinta)
                continue;
            // The same cell and its eight neighbours are searched, so a shift of up to one cell
            // passes. Above the first row and below the last one value() gives 0, which counts as
            // no ink.
            bool hay = false;
            for (int dy = -1; dy <= 1; ++dy)
                for (int dx = -1; dx <= 1; ++dx)
                    hay = hay || b.value(i + dy * ancho + dx) > rastro;
            solas += !hay;
        }
        // Tells only what una has and otra lacks; the caller asks in both directions to find what
        // is missing on either side.
        return solas;
    }
};

void tst_vista_y_papel::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Comes after the start has succeeded; the tests look up this report by its name in
    // muestrario.zca.
    CreaMuestrario();
}

void tst_vista_y_papel::loQueSeVeEsLoQueSeImprime_data()
{
    QTest::addColumn<QByteArray>("caja");
    QTest::addColumn<QByteArray>("tabla");
    // The name of the row is also the name of the report, which the test takes from the data tag.
    const auto fila = [](const char* informe, const char* tabla, const char* caja = "ribera.zca") {
        QTest::newRow(informe) << QByteArray(caja) << QByteArray(tabla);
    };
    fila("FACTURA", "LINEAS");
    fila("ALBARAN", "LINEAS");
    fila("ETIQUETAS", "ARTICULOS");
    fila("TARIFA", "ARTICULOS");
    fila("INVENTARIO", "ARTICULOS");
    fila("SALDOS", "CLIENTES");
    fila("MUESTRARIO", "ARTICULOS", "muestrario.zca");
}

void tst_vista_y_papel::loQueSeVeEsLoQueSeImprime()
{
    QFETCH(QByteArray, caja);
    QFETCH(QByteArray, tabla);
    const QByteArray nombre = QTest::currentDataTag();
    const ZCMapObjeto* informe = Busca(GetEstibador()->GetCaja(caja), moInforme, nombre.constData());
    const auto lista = Lista(tabla.constData(), "ID");
    lista->InitObjetoMain(informe);
    const PrestaProcesador prestada(*lista);
    // Declared after the list, so it is destroyed before the list that it shows.
    ZCPVCDlg dialogo(nullptr, false);
    QVERIFY(dialogo.InitProcesador(lista.get()));
    auto* vista = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
    QVERIFY(vista);
    dialogo.show();
    // Pages are not expected at once, so events are processed until there are some.
    QTRY_VERIFY(vista->pageCount() > 0);

    const QString directo = Ruta("directo.pdf"), deVista = Ruta("de_vista.pdf");
    // The report is written twice, straight from the list and out of the open preview. Difieren
    // gives an empty text if both files agree.
    QVERIFY(ImprimeInforme(lista.get(), informe, {DestinoInforme::Fichero, nullptr, directo, true}, nullptr));
    vista->printToFile(deVista);
    QCOMPARE(Difieren(directo, deVista), QString());
    const int paginas = Texto(directo).count('\f');
    QCOMPARE(vista->pageCount(), paginas);

    // Inside the margins, which are told in hundredths of an inch.
    constexpr double puntos = 0.72;
    const QSizeF hoja = QPageSize(QPageSize::A4).size(QPageSize::Point);
    // Margins become points and get some slack, 2 at the sides and 4 above and below. A left
    // margin of 50 is 36 points, so words may start at 34; with the same margin on the right they
    // must end by about 595 - 36 + 2 = 561.
    const QRectF dentro =
        QRectF(QPointF(), hoja)
            .adjusted(GetMargenIzquierdoInforme(informe) * puntos - 2, GetMargenSuperiorInforme(informe) * puntos - 4,
                      2 - GetMargenDerechoInforme(informe) * puntos, 4 - GetMargenInferiorInforme(informe) * puntos);
    // The rectangle is calculated from A4 and the margins of the report, so it says nothing about
    // other papers or kinds of margin.
    if (GetMargenInforme(informe) == marFijo && GetPaperSizeInforme(informe) == psA4)
        for (const Palabra& palabra : Palabras(directo))
            QVERIFY2(dentro.contains(palabra.sitio), qPrintable(palabra.texto));

    // Four pages at most are turned into pictures. A program that cannot be started gives a
    // negative result, so that fails here too.
    QCOMPARE(QProcess::execute("pdftoppm", {"-r", QString::number(dpi), "-l", "4", "-png", directo, Ruta("hoja")}), 0);
    const QDir carpeta(QFileInfo(Ruta("hoja")).path());
    const QStringList hojas = carpeta.entryList({"hoja-*.png"}, QDir::Files, QDir::Name);
    // Also fails if pictures of another report are still in the folder, which is why each one is
    // removed after its comparison.
    QCOMPARE(hojas.size(), qMin(4, paginas));
    for (int i = 0; i < hojas.size(); ++i) {
        const QImage papel = QImage(carpeta.filePath(hojas.at(i))).convertToFormat(QImage::Format_RGB32);
        const QImage vista1 = Vista(vista, i, papel.size());
        const int solas = SinPareja(papel, vista1) + SinPareja(vista1, papel);
        // Saved before the check, which ends the test when it fails. The first page is kept in any
        // case, and a page that differs takes its place.
        if (solas || i == 0) {
            vista1.save(Ruta(("pantalla_" + nombre + ".png").constData()));
            papel.save(Ruta(("papel_" + nombre + ".png").constData()));
        }
        QVERIFY2(solas == 0, qPrintable(QString("page %1: %2").arg(i + 1).arg(solas)));
        QFile::remove(carpeta.filePath(hojas.at(i)));
    }
}

/// Whoever needs larger letters has them on the screen.
void tst_vista_y_papel::enCadaEscritorioElMismoPapel()
{
    const ZCMapObjeto* informe = Busca(GetEstibador()->GetCaja("muestrario.zca"), moInforme, "MUESTRARIO");
    const auto lista = Lista("ARTICULOS", "ID");
    const QFont deAntes = QApplication::font();
    for (const int puntos : {10, 16}) {
        // Only the size changes. The sample report has a text without a chosen font, which would
        // show it if the paper followed the font of the application.
        QApplication::setFont(QFont(deAntes.family(), puntos));
        QVERIFY(ImprimeInforme(lista.get(), informe,
                               {DestinoInforme::Fichero, nullptr, Ruta(puntos == 10 ? "uno.pdf" : "otro.pdf"), true},
                               nullptr));
    }
    // Put back before the comparison, which may end the test.
    QApplication::setFont(deAntes);
    QCOMPARE(Difieren(Ruta("uno.pdf"), Ruta("otro.pdf")), QString());
}

/// Also one beyond what there is, and one with the comma of the country.
void tst_vista_y_papel::elZoomTecleadoCuenta()
{
    const auto lista = Lista("ARTICULOS", "ID");
    lista->InitObjetoMain(Busca(GetEstibador()->GetCaja("ribera.zca"), moInforme, "TARIFA"));
    const PrestaProcesador prestada(*lista);
    ZCPVCDlg dialogo(nullptr, false);
    QVERIFY(dialogo.InitProcesador(lista.get()));
    auto* vista = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
    dialogo.show();
    // The keys go to the widget that has the focus, so the window has to be active first.
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    auto* zoom = vista->findChild<QComboBox*>();
    QVERIFY(zoom);
    // What is typed and the percentage expected: 2000 stops at 1000, 0 rises to 1, and a decimal
    // comma and a percent sign are understood.
    const std::pair<const char*, double> casos[] = {{"2000", 1000}, {"150", 150}, {"0", 1}, {"12,5%", 12.5}};
    for (const auto& [tecleado, esperado] : casos) {
        zoom->lineEdit()->setFocus();
        // With everything selected, the keys replace the old text instead of adding to it.
        zoom->lineEdit()->selectAll();
        QTest::keyClicks(dialogo.focusWidget(), tecleado);
        // Sent to the window and not to the field, so that it takes the way of a real key press
        // through the dialog.
        QTest::keyClick(dialogo.windowHandle(), Qt::Key_Return);
        // zoomFactor() is 1 at full size, hence the 100. QCOMPARE allows for rounding between
        // doubles.
        QCOMPARE(vista->zoomFactor() * 100, esperado);
    }
}

/// A preview keeps all its pages, each with the letterhead.
void tst_vista_y_papel::elLogotipoOcupaSitioUnaVez()
{
    // The resident memory in bytes: the second field of statm counts pages, taken here as 4096
    // bytes each. Gives 0 if the file cannot be opened.
    const auto memoria = [] {
        QFile estado("/proc/self/statm");
        return estado.open(QIODevice::ReadOnly) ? estado.readAll().split(' ').at(1).toLongLong() * 4096 : 0;
    };
    const ZCMapObjeto* informe = Busca(GetEstibador()->GetCaja("ribera.zca"), moInforme, "INVENTARIO");
    const auto lista = Lista("ARTICULOS", "ID");
    const QVector<quint32> dirs = lista->GetTabladir().GetDirs();
    // Repeats the records until there are 8000, for a report of many pages. With 60 records,
    // number 60 is the first one again, so the table must not be empty.
    ZCTabladir muchos;
    for (int i = 0; i < 8000; ++i)
        muchos.Add(dirs.at(i % dirs.size()));
    lista->SetTabladir(muchos);
    lista->InitObjetoMain(informe);
    const PrestaProcesador prestada(*lista);
    ZCPVCDlg dialogo(nullptr, false);
    // Measured after the list has been filled, so only the preview counts.
    const qint64 antes = memoria();
    QVERIFY(dialogo.InitProcesador(lista.get()));
    dialogo.show();
    auto* vista = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
    QTRY_VERIFY(vista && vista->pageCount() > 100);
    // The growth is shared out among the pages: 40,000,000 bytes for 200 pages are 200,000 each. A
    // separate picture of the letterhead on every page would show up here, against a limit of one
    // million.
    const qint64 porPagina = (memoria() - antes) / vista->pageCount();
    QVERIFY2(porPagina < 1000000, qPrintable(QString("%1 pages, %2 each").arg(vista->pageCount()).arg(porPagina)));
}

/// Lines, groups and sums, of what colleagues and people here have stored since, on paper and back in its tab.
void tst_vista_y_papel::abiertoTieneLoQueSeGuarda()
{
    const ZCMapObjeto* informe = Informe("INVENTARIO");
    const QSize tamano(800, 1100);
    // Of an open preview, or of one that opens now.
    const auto mira = [&](ZCPVControlPrintPreview* abierta) {
        const auto lista = Lista("ARTICULOS", "ID");
        lista->InitObjetoMain(informe);
        const PrestaProcesador prestada(*lista);
        ZCPVCDlg dialogo(nullptr, false);
        if (!abierta && dialogo.InitProcesador(lista.get())) {
            dialogo.show();
            abierta = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
            // QTRY_VERIFY contains a plain return, which does not compile in a function that gives
            // back an image; the inner lambda returns nothing.
            [&] { QTRY_VERIFY(abierta->pageCount() > 0); }();
        }
        return Vista(abierta, 0, tamano);
    };
    const auto lista = Lista("ARTICULOS", "ID");
    lista->InitObjetoMain(informe);
    const PrestaProcesador prestada(*lista);
    ZCPVCDlg dialogo(nullptr, false);
    QVERIFY(dialogo.InitProcesador(lista.get()));
    auto* vista = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
    dialogo.show();
    QTRY_VERIFY(vista->pageCount() > 0);

    QList<Ficha> articulos = m_otro->Lee("ARTICULOS", "ID");
    // The first two articles move to the family of the last one, which changes the groups and
    // their sums as well as the lines.
    const QString deOtra = articulos.last().Texto("FAMILIA");
    // Changes one field of a single record from this side, through a list that holds nothing but
    // its address.
    const auto escribe = [&](const char* tabla, Ficha ficha, const char* campo, const QString& valor) {
        ZCProcesadorListaClient una(m_cliente->NuevaFicha(tabla).release());
        una.AddDir(ficha.GetRegistro().GetDir());
        una.AllFichasModificarCampo(Id(campo), valor);
    };
    // Three ways for data to change: another client edits an article, this one edits an article,
    // and this one renames a family, which the report does not take from its own table.
    const std::function<void()> cambios[] = {
        [&] {
            Ficha articulo = articulos.at(0);
            // The record is locked before it is modified, and the change is confirmed at the end.
            m_otro->Bloquea(articulo);
            m_otro->Modifica(articulo.Pon("COSTE", 77).Pon("FAMILIA", deOtra));
            m_otro->Confirma();
        },
        [&] { escribe("ARTICULOS", articulos.at(1), "FAMILIA", deOtra); },
        [&] { escribe("FAMILIAS", m_otro->Lee("FAMILIAS", "ID").first(), "NAME", "Otro nombre"); },
    };
    for (const auto& cambia : cambios) {
        // Hidden during the change, so the printing that follows shows whether a preview out of
        // sight still puts the new data on paper.
        dialogo.hide();
        const QImage antes = mira(nullptr);
        cambia();
        const QString directo = Ruta("directo.pdf"), deVista = Ruta("de_vista.pdf");
        vista->printToFile(deVista);
        QVERIFY(EnPdf("INVENTARIO", *Lista("ARTICULOS", "ID"), directo));
        QCOMPARE(Difieren(directo, deVista), QString());
        dialogo.show();
        const QImage ahora = mira(nullptr);
        // Makes sure that the change can be seen on the first page, as otherwise an outdated
        // preview would pass the next check.
        QVERIFY(ahora != antes);
        // The open preview may take a while to renew itself, so its picture is taken again until
        // it equals that of a fresh one.
        QTRY_VERIFY(mira(vista) == ahora);
    }
}

/// Views look anew again and again while a server is away, and a message each time would lie over the sign-in.
void tst_vista_y_papel::sinServidorSoloDiceLoPedido()
{
    const auto lista = Lista("ARTICULOS", "ID");
    lista->InitObjetoMain(Informe("INVENTARIO"));
    const PrestaProcesador prestada(*lista);
    ZCPVCDlg dialogo(nullptr, false);
    QVERIFY(dialogo.InitProcesador(lista.get()));
    auto* vista = dialogo.GetPVC();
    dialogo.show();
    // Tells when the preview has been drawn anew, which is the sign that a refresh is over.
    QSignalSpy pintada(vista->findChild<QPrintPreviewWidget*>(), &QPrintPreviewWidget::previewChanged);
    QTRY_VERIFY(!pintada.isEmpty());
    m_ribera->Mata();
    // The refresh that nobody asked for comes first, while no message has been stored yet.
    for (const bool pedida : {false, true}) {
        // With empty caches the refresh has to ask the server, which is no longer there.
        for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();)
            i.next().value()->VaciaCaches();
        pintada.clear();
        {
            // Lives just as long as the call to Refrescar and marks it as a refresh of the
            // program's own. For one that was asked for there is none.
            const auto refresco = pedida ? nullptr : std::make_unique<LecturasRechazadas::Refresco>();
            vista->Refrescar();
        }
        QTRY_VERIFY(!pintada.isEmpty());
        // Messages add up over both rounds: none after the first and exactly one after the second.
        QCOMPARE(m_mensajes.filter("Existencias del almacén").size(), int(pedida));
    }
    // The messages were expected here, but cleanup() accepts none.
    m_mensajes.clear();
}

QTEST_MAIN(tst_vista_y_papel)
#include "tst_vista_y_papel.moc"
