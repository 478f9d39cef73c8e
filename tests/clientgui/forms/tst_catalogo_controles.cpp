#include "core/kinds/Formulario.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

/// A page for each type of control, with its variants side by side, on a stored record and on a new one. With FOTOS,
/// they can be looked at; OSCURO=1 and QT_SCALE_FACTOR=2 show them in other ways.
class tst_catalogo_controles : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaTipoSeMuestraYNoCambiaNada_data();
    void cadaTipoSeMuestraYNoCambiaNada();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    ZCMapCaja* m_caja = nullptr;
};

void tst_catalogo_controles::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

void tst_catalogo_controles::cadaTipoSeMuestraYNoCambiaNada_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("contenido");
    struct
    {
        EMITipoControl tipo;
        const char* tabla;
        const char* contenido;
    } const conCampo[] = {
        {ctCajaDeGrupo, "ARTICULOS", "#NAME"},
        {ctTextoEstatico, "ARTICULOS", "#NAME"},
        {ctNombreDeCampo, "ARTICULOS", "#NAME"},
        {ctEdicionAlfabetica, "ARTICULOS", "#NAME"},
        {ctEdicionAlfabetica, "ARTICULOS", "#FAMILIA.NAME"},
        {ctEdicionAlfabetica, "ARTICULOS", "#IMPUESTO.TIPO"},
        {ctBoton, "ARTICULOS", ""},
        {ctBotonDeRadio, "CLIENTES", "#TIPO"},
        {ctBotonDeCheck, "FACTURAS", "#ESTADO"},
        {ctEdicionNumerica, "ARTICULOS", "#PRECIO"},
        {ctCalendario, "CLIENTES", "#ALTA"},
        {ctBarraDeProgreso, "ARTICULOS", "#MINIMO"},
        {ctDeslizador, "ARTICULOS", "#MINIMO"},
        {ctDial, "ARTICULOS", "#MINIMO"},
        {ctComboBox, "CLIENTES", "#TIPO"},
        {ctComboBox, "CLIENTES", "#FORMA_PAGO.NAME"},
        {ctListBox, "CLIENTES", "#TIPO"},
        {ctListBox, "CLIENTES", "#FORMA_PAGO.NAME"},
        {ctCajaDeTexto, "CLIENTES", "#NOTAS"},
        {ctObjetoDibujo, "ARTICULOS", "#FOTO"},
        {ctEdicionFechaHora, "CLIENTES", "#ALTA"},
        {ctEdicionFecha, "CLIENTES", "#ALTA"},
        {ctEdicionHora, "CLIENTES", "#ALTA"},
        {ctCajaDeTextoEnriquecido, "ARTICULOS", "#DESCRIPCION"},
        {ctReloj, "ARTICULOS", "#MINIMO"},
        {ctManometro, "ARTICULOS", "#MINIMO"},
        {ctTermometro, "ARTICULOS", "#MINIMO"},
        {ctRueda, "ARTICULOS", "#MINIMO"},
        {ctBotonSvg, "ARTICULOS", ""},
        {ctInterruptorSvg, "ARTICULOS", "#MINIMO"},
        {ctSwitchSvg, "ARTICULOS", "#MINIMO"},
        {ctRelojIndicadorSvg, "ARTICULOS", "#MINIMO"},
        {ctEdicionFormula, "ARTICULOS", "#NAME"},
        {ctEdicionSendaDeFichero, "ARTICULOS", "#NAME"},
        {ctEdicionSendaDeDirectorio, "ARTICULOS", "#NAME"},
        {ctDataCatcherEdit, "ARTICULOS", "#NAME"},
        {ctTreeWidget, "ARTICULOS", ""},
    };
    for (const auto& uno : conCampo)
        QTest::addRow("%02d%s", int(uno.tipo), uno.contenido)
            << int(uno.tipo) << QByteArray(uno.tabla) << QByteArray(uno.contenido);
}

void tst_catalogo_controles::cadaTipoSeMuestraYNoCambiaNada()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, contenido);
    static int numero = 0;
    const QByteArray id = "CATALOGO" + QByteArray::number(++numero);
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, id.constData(), id.constData(), Busca(m_caja, moTabla, tabla.constData()));
    SetAnchoFormulario(formulario, 640);
    SetAltoFormulario(formulario, 450);
    const auto pon = [&](const char* variante, int columna, int fila) {
        const QRect lugar(12 + columna * 208, 12 + fila * 220, 196, 210);
        ZCMapObjeto* rotulo = formulario->NewObjeto(moControl);
        SetTipoControl(rotulo, ctTextoEstatico);
        rotulo->SetNombres(Textos(variante));
        SetRectControl(rotulo, {lugar.topLeft(), QSize(lugar.width(), 20)});
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, EMITipoControl(tipo));
        control->SetNombres(Textos("Nombre"));
        // Lines are as high as a line.
        const bool linea = tipo == ctEdicionAlfabetica || tipo == ctEdicionNumerica || tipo == ctComboBox ||
                           tipo == ctBoton || (tipo >= ctEdicionFechaHora && tipo <= ctEdicionHora) ||
                           (tipo >= ctEdicionFormula && tipo <= ctEdicionSendaDeDirectorio) ||
                           tipo == ctDataCatcherEdit;
        SetRectControl(control, {lugar.left(), lugar.top() + 24, lugar.width(), linea ? 26 : lugar.height() - 28});
        if (tipo == ctNombreDeCampo)
            SetCampoControl(control, Formula(contenido.constData()));
        else if (tipo == ctObjetoDibujo)
            SetCampoObjetoControl(control, Formula(contenido.constData()));
        else
            SetContenidoControl(control, Formula(contenido.constData()));
        return control;
    };
    const ZCIdentificadorRef menu = (*m_caja->GetSubcaja(moMenu)->begin())->GetFullID();
    const auto ponMenu = [&](ZCMapObjeto* control, EMITipoMenuBotonControl lado) {
        SetTipoMenuBotonControl(control, lado);
        SetMenuBotonControl(control, menu);
    };
    pon("Normal", 0, 0);
    SetSoloLecturaControl(pon("Solo lectura", 1, 0), Formula("1"));
    SetCondicionActivoControl(pon("Desactivado", 2, 0), Formula("0"));
    ponMenu(pon("Botón a la derecha", 0, 1), btnDerecha);
    ponMenu(pon("Botón a la izquierda", 1, 1), btnIzquierda);
    ZCMapObjeto* grande = pon("Letra grande", 2, 1);
    SetFuenteControl(grande, ZCFont(QFont("Sans Serif", 14)));

    for (const zdir dir : {1u, 0u}) {
        m_mensajes.clear();
        const auto dialogo = Abre(id.constData(), tabla.constData(), dir);
        QVERIFY(dialogo);
        QTest::qWait(20);
        Foto(dialogo.get(), QString::fromLatin1(QTest::currentDataTag()).remove('#') + (dir ? "" : "_nueva"));
        for (size_t i = 0; i < m_formulario->GetControles().size(); ++i)
            QTest::keyClick(qApp->focusWidget() ? qApp->focusWidget() : m_formulario, Qt::Key_Tab);
        QVERIFY(m_formulario->PuedeCerrarse()); // would ask
        if (!dir)
            continue;
        m_ribera->Peticiones();
        m_formulario->accept();
        QVERIFY(!m_formulario->SeHaModificado());
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
        const QStringList escrituras = m_ribera->Peticiones().filter(QRegularExpression("^R(0d|0e|0f|10) "));
        QVERIFY2(escrituras.isEmpty(), qPrintable(escrituras.join('\n')));
    }
}

QTEST_MAIN(tst_catalogo_controles)
#include "tst_catalogo_controles.moc"
