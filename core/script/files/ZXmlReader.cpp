/*
 * Connects the XML reader to a file of the script and lets go of it again. setFile keeps the
 * script value of the file and watches for its destruction; SueltaFichero undoes both before
 * another file or a clear.
 */
#include "core/script/files/ZXmlReader.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/files/ZFile.h"

void ZXmlReader::SueltaFichero()
{
    disconnect(m_alMorir);
    m_fichero = QScriptValue();
}

void ZXmlReader::setFile(ZFile* pFile)
{
    SueltaFichero();
    m_lector.setDevice(pFile ? pFile->GetFichero() : nullptr);
    if (!pFile)
        return;
    // There is a context only when a script makes the call; from C++ no script value is at hand to
    // keep.
    if (context())
        m_fichero = context()->argument(0);
    // A script can end its file while it is read.
    m_alMorir = connect(pFile, &QObject::destroyed, this, [this] { m_lector.setDevice(nullptr); });
}

void ZXmlReader::clear()
{
    SueltaFichero();
    m_lector.clear();
}

QString ZXmlReader::readElementText(int behaviour)
{
    using B = QXmlStreamReader::ReadElementTextBehaviour;
    // The number comes from the script: 1 and 2 pass, and anything else, such as 7, becomes
    // ErrorOnUnexpectedElement.
    return m_lector.readElementText(behaviour == IncludeChildElements || behaviour == SkipChildElements
                                        ? B(behaviour)
                                        : QXmlStreamReader::ErrorOnUnexpectedElement);
}

QString ZXmlReader::attributeValue(const QString& szQualifiedName) const
{
    return m_lector.attributes().value(szQualifiedName).toString();
}

void registerZXmlReaderClass(QScriptEngine* motor) { RegistraClaseScript<ZXmlReader>(motor, "ZXmlReader"); }

#include "moc_ZXmlReader.cpp"
