/*
 * Types a value with a lower-case letter, a hyphen, a dot and a space into the NIF of a client
 * form, and expects both the widget and the record behind the form to end up with capitals and
 * digits alone. Arranca has to succeed before a form is opened. Messages gather in m_mensajes,
 * which has to stay empty.
 */
#include "tests/clientgui/forms/BancoFormularios.h"

/// An event of a form that is answered by a script, with functions that it shares with others.
class tst_script_formulario : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString motivo = Arranca(this);
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    }
    void cleanupTestCase() { Termina(); }

    void elNifSeGuardaSinAdornos()
    {
        const std::unique_ptr<ZCFormularioDlg> dialogo = Abre("CLIENTE", "CLIENTES", 1);
        QVERIFY(dialogo);
        Teclea("NIF", QStringLiteral("b-26.123 456"));
        // Moving the focus away ends the edit of NIF. The answer is awaited for up to five
        // seconds, not read at once.
        m_formulario->GetControl(QStringLiteral("NAME"))->setFocus();
        QTRY_VERIFY2_WITH_TIMEOUT(Control<QLineEdit>("NIF")->text() == QLatin1String("B26123456"),
                                  qPrintable(Control<QLineEdit>("NIF")->text() + m_mensajes.join('\n')), 5000);
        ZCFicha* ficha = m_formulario->GetFicha();
        QString nif;
        ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NIF")), nif);
        QCOMPARE(nif, QStringLiteral("B26123456"));
        QVERIFY(m_mensajes.isEmpty());
        m_formulario->DescartaCambios();
    }

    void onMensaje(const QString& texto, int) { m_mensajes.append(texto); }

private:
    QStringList m_mensajes;
};

QTEST_MAIN(tst_script_formulario)
#include "tst_script_formulario.moc"
