/*
 * Draws a form again by hand in the designer, starting from an empty one, and checks the result in
 * two ways. First the copy is compared with the original piece by piece and then whole, where an
 * empty text stands for no difference. Then both forms are opened in the client and their pictures
 * must match. The copy is made in the same box as the original, so the client can open either by
 * its identifier.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/devgui/designers/HechoAMano.h"
#include "tests/devgui/editors/UnIdioma.h"

/// The form of a customer, drawn anew from an empty one, and shown in the client.
class tst_formulario_a_mano : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void theCustomerIsDrawnAndShown();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    void Dibuja(ZCMapObjeto* copia, const ZCMapObjeto* original);
    QImage Imagen(const char* formulario);

    ZCMapCaja* m_caja = nullptr;
};

void tst_formulario_a_mano::initTestCase()
{
    // A blinking cursor would make two pictures of the same form differ by the moment they were
    // taken; zero stops the blinking.
    QApplication::setCursorFlashTime(0);
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain);
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    DejaUnIdioma(m_caja);
    GetEstibador()->SetModoEdicion(true);
}

/// What the palette calls a new control like that one.
static QString EnPaleta(const ZCMapObjeto* control)
{
    // For layouts and spacers the type of control is not enough to find the palette entry: the
    // name comes from their own subtype.
    switch (GetTipoControl(control)) {
    case ctLayout: return GetDescripcionTipoLayout(GetTipoLayoutControl(control));
    case ctEspaciador: return GetDescripcionTipoEspaciadorControl(GetTipoEspaciadorControl(control));
    default: return GetDescripcionTipoControl(GetTipoControl(control));
    }
}

void tst_formulario_a_mano::Dibuja(ZCMapObjeto* copia, const ZCMapObjeto* original)
{
    HechoAMano manos;
    auto* ventana = manos.Abre<ZCMapFormularioEditView>(copia);
    QVERIFY(ventana);
    QCOMPARE(manos.Iguala(copia, const_cast<ZCMapObjeto*>(original)), QString());
    QCOMPARE(manos.Partes(copia, original, moFichaExtension), QString());
    QList<QPair<ZCMapObjeto*, ZCMapObjeto*>> conManejador;
    for (ZCMapObjeto* control : GetSubObjetos(original, moControl)) {
        ZCMapObjeto* nuevo = manos.Dibuja(EnPaleta(control), ventana->GetFormulario(), GetRectControl(control));
        QVERIFY2(nuevo && nuevo->GetObjetoPadre() == copia, control->GetIdentificador().GetID().constData());
        // A control with a command event waits in the list, since its handler is not in the copy
        // until the paste below. It is made equal after that.
        if (!GetIDEventoComandoControl(control).IsEmpty()) {
            conManejador.append(qMakePair(nuevo, control));
            continue;
        }
        QString falla = manos.Iguala(nuevo, control);
        if (falla.isEmpty())
            falla = manos.Partes(nuevo, control, moSubcontrol);
        QVERIFY2(falla.isEmpty(), qPrintable(control->GetIdentificador().GetTexto() + ": " + falla));
    }
    // Its handlers come through the clipboard; what calls them is made.
    for (int i = 0; i < original->GetNumeroObjetos(moEventoSlot); ++i) {
        QList<ZCMapObjeto*> manejador{original->GetObjetoEn(moEventoSlot, i)};
        ZCPortaPapelesMap().CopiarFrom(manejador);
        ventana->setFocus();
        ventana->Pegar(false);
    }
    for (const auto& boton : conManejador)
        QCOMPARE(manos.Iguala(boton.first, boton.second), QString());
    QCOMPARE(manos.Partes(copia, original, moEventoConnect), QString());
    QCOMPARE(HechoAMano::Difieren(copia, original, true), QString());
}

/// What the client makes of it on the first customer.
QImage tst_formulario_a_mano::Imagen(const char* formulario)
{
    // A form that does not open gives a null picture, which the caller tests for, as two null
    // pictures would compare equal.
    const auto dialogo = Abre(formulario, "CLIENTES", 1);
    if (!dialogo)
        return {};
    QCoreApplication::processEvents();
    Foto(dialogo.get(), QString("a_mano_") + formulario);
    return m_formulario->grab().toImage();
}

void tst_formulario_a_mano::theCustomerIsDrawnAndShown()
{
    const ZCMapObjeto* cliente = Busca(m_caja, moFormulario, "CLIENTE");
    Dibuja(Nuevo(m_caja, moFormulario, "COPIA", "", Busca(m_caja, moTabla, "CLIENTES")), cliente);
    // A failed check inside Dibuja returns from Dibuja alone. Without this test the run would go
    // on to compare a half-drawn copy for up to a minute.
    if (QTest::currentTestFailed())
        return;
    // Names that are on their way come a little later.
    QTRY_VERIFY_WITH_TIMEOUT(!Imagen("COPIA").isNull() && Imagen("COPIA") == Imagen("CLIENTE"), 60000);
}

QTEST_MAIN(tst_formulario_a_mano)
#include "tst_formulario_a_mano.moc"
